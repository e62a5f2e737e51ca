import { AudioBufferSink } from 'mediabunny';
import type { Film, FilmScene } from './film';
import { musicRate, play } from './music';
import { openVideo } from './video';

/** samples in a second */
const rate = 48_000;
/** how loud the music is while a video is heard */
const below = 1 / 3;
/** Seconds in which one sound gives way to another. */
const fade = 0.5;

/** Puts a video's own sound where its scene is. One without sound, or with one that can't be read, stays silent. */
async function addVideo(mix: OfflineAudioContext, music: GainNode, scene: FilmScene): Promise<void> {
  if (!scene.media?.seconds) return;
  const input = openVideo(scene.media);
  try {
    const track = await input.getPrimaryAudioTrack();
    if (!track || !(await track.canDecode())) return;
    const { start, seconds } = scene;
    const end = start + seconds;
    const volume = new GainNode(mix);
    volume.connect(mix.destination);
    volume.gain.setValueAtTime(1, end);
    volume.gain.linearRampToValueAtTime(0, end + fade);
    const first = await track.getFirstTimestamp();
    for await (const { buffer, timestamp } of new AudioBufferSink(track).buffers(
      first,
      first + seconds + fade,
    )) {
      const part = new AudioBufferSourceNode(mix, { buffer });
      part.connect(volume);
      part.start(start + Math.max(0, timestamp - first));
    }
    music.gain.setValueAtTime(1, start);
    music.gain.linearRampToValueAtTime(below, start + fade);
    music.gain.setValueAtTime(below, end);
    music.gain.linearRampToValueAtTime(1, end + fade);
  } finally {
    input.dispose();
  }
}

/** The theme's music, more quietly where a video is heard. */
export async function mixSound(film: Film): Promise<AudioBuffer> {
  const mix = new OfflineAudioContext(2, Math.round(film.seconds * rate), rate);
  const samples = play(film);
  const buffer = new AudioBuffer({ length: samples.length, sampleRate: musicRate });
  buffer.copyToChannel(samples, 0);
  const music = new GainNode(mix);
  const player = new AudioBufferSourceNode(mix, { buffer });
  player.connect(music).connect(mix.destination);
  player.start();
  for (const scene of film.scenes) await addVideo(mix, music, scene);
  return mix.startRendering();
}
