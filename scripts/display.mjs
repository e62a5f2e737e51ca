import { build, install } from './prepare.mjs';

install();
build();
await import(new URL('../dist/host/display.js', import.meta.url).href);
