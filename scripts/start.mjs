import { build, install } from './prepare.mjs';

install();
build();
await import('../dist/host/main.js');
