import { newCamera } from './camera';
import { feed, videoConfig } from './encoder';
import type { Order } from './frames.worker';

/** Takes two seconds' pictures beforehand, says so, and encodes them as often as its part of the film is long. */
self.onmessage = async ({ data: { film, from, to } }: MessageEvent<Order>) => {
  const { shoot } = newCamera(film, from, to);
  const pictures: VideoFrame[] = [];
  while (pictures.length < 60) pictures.push(await shoot(from + pictures.length));
  const encoder = new VideoEncoder({ output: () => undefined, error: (error) => self.reportError(error) });
  encoder.configure(videoConfig);
  self.onmessage = async () => {
    for (let index = 0; index < to - from; index++) {
      const picture = pictures[index % pictures.length] as VideoFrame;
      await feed(encoder, new VideoFrame(picture, { timestamp: index * 33_333 }), index % 60 === 0);
    }
    await encoder.flush();
    self.postMessage('done');
  };
  self.postMessage('ready');
};
