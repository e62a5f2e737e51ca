import { build, install } from './prepare.mjs';

install();
build();
await import(new URL('../dist/host/weather.js', import.meta.url).href);
