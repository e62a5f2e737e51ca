import { prepare } from './prepare.mjs';

await prepare();
await import(new URL('../dist/host/weather.js', import.meta.url).href);
