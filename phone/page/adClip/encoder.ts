import { frameRate } from './timeline';

/** How clips are encoded: all displays play this. */
export const videoConfig: VideoEncoderConfig = {
  codec: 'avc1.640028',
  width: 1920,
  height: 1080,
  bitrate: 8_000_000,
  framerate: frameRate,
  // What a decoder has to know stands in the pictures then: the header that Firefox writes for it is broken.
  avc: { format: 'annexb' },
};

async function encodesFrame(): Promise<boolean> {
  const { supported } = await VideoEncoder.isConfigSupported(videoConfig);
  if (!supported) return false;
  let hasEncoded = false;
  const encoder = new VideoEncoder({
    output: () => {
      hasEncoded = true;
    },
    error: () => undefined,
  });
  encoder.configure(videoConfig);
  const canvas = new OffscreenCanvas(1920, 1080);
  // Without it the canvas has no picture.
  canvas.getContext('2d');
  const frame = new VideoFrame(canvas, { timestamp: 0 });
  encoder.encode(frame);
  frame.close();
  await encoder.flush();
  encoder.close();
  return hasEncoded;
}

let answer: Promise<boolean> | undefined;

/** Whether this browser encodes clips. Some say so and fail, others fail to say: so it has to show it. */
export function canEncode(): Promise<boolean> {
  answer ??= encodesFrame().catch(() => false);
  return answer;
}

/** Hands an encoder a picture, and waits until it is ready for the next one. */
export async function feed(encoder: VideoEncoder, picture: VideoFrame, keyFrame: boolean): Promise<void> {
  encoder.encode(picture, { keyFrame });
  picture.close();
  while (encoder.encodeQueueSize > 2)
    await new Promise((resolve) => encoder.addEventListener('dequeue', resolve, { once: true }));
}
