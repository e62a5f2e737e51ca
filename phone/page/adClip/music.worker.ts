import { type Piece, play } from './music';

self.onmessage = ({ data }: MessageEvent<Piece>) => {
  const samples = play(data);
  self.postMessage(samples, { transfer: [samples.buffer] });
};

self.postMessage('there');
