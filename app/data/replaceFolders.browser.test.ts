import { beforeEach, expect, test } from 'vitest';
import { phoneReady } from '../../phone/page/phone';
import { HTTP_REQUEST_FAIL } from '../common/model/codes';
import { files } from '../common/plugins/files';
import { replaceFolders } from './replaceFolders';

const root = 'replaced folders';
const [known, unknown] = [`${root}/known`, `${root}/unknown`];
const readAll = async () => {
  const folders = (await files.listFolder(root)) ?? [];
  const texts = folders.map(async ({ name }) => [name, await files.readText(`${root}/${name}/file`)]);
  return Object.fromEntries(await Promise.all(texts));
};

beforeEach(async () => {
  await phoneReady();
  if (await files.exists(root)) await files.remove(root);
  await files.write(`${known}/file`, 'old');
  // A page that was closed has left these.
  await files.write(`${known}.new/left`, '');
  await files.write(`${known}.old/left`, '');
});

const fill = async (...made: string[]) => {
  for (const folder of made) await files.write(`${folder}/file`, 'new');
};
const succeed = async () => {};
const fail = (reason: string) => () => Promise.reject(new Error(reason));

test.each([
  ['can’t be filled', fail('full'), succeed, { known: 'old' }],
  ['can’t be entered', fill, fail('full'), { known: 'old' }],
  ['may have been entered', fill, fail(HTTP_REQUEST_FAIL), { known: 'new', unknown: 'new' }],
  ['are entered', fill, succeed, { known: 'new', unknown: 'new' }],
])('folders that %s', async (_case, fills, enters, expected) => {
  const ended = await replaceFolders([known, unknown], fills, enters).then(
    () => 'done',
    () => 'failed',
  );
  expect(ended).toBe(enters === succeed && fills === fill ? 'done' : 'failed');
  expect(await readAll()).toEqual(expected);
});
