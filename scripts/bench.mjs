import { join } from 'node:path';
import { build, install, root, run } from './prepare.mjs';

install();
build();
const vitest = join(root, 'node_modules/vitest/vitest.mjs');
run(process.execPath, [vitest, 'run', '--project', 'speed', '--disable-console-intercept', '--reporter=dot']);
