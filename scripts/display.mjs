import { build, install } from './prepare.mjs';

// One that another program has started ends with it, even when that is killed.
process.once('disconnect', () => process.kill(process.pid, 'SIGTERM'));

install();
build();
await import(new URL('../dist/host/display.js', import.meta.url).href);
