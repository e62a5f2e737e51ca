import { expect, test } from 'vitest';
import { copyFolder, deleteFolder, renameFile, subFolders } from './fileOperations';
import { files } from './plugins/files';

test('folders are copied, listed, renamed in and removed', async () => {
  await files.write('.Quillnest/QKN/MyTemplate/Café 1/a.LFD', 'text');
  const reports: unknown[] = [];
  expect(
    await copyFolder('.Quillnest/QKN/MyTemplate/Café 1', '.Quillnest/QKN/MyTemplate/Copy', (done) =>
      reports.push(done),
    ),
  ).toBe(true);
  expect(await renameFile('a.LFD', '.Quillnest/QKN/MyTemplate/Copy/', 'b.LFD')).toBe(true);
  expect(await files.readText('/storage/.Quillnest/QKN/MyTemplate/Copy/b.LFD')).toBe('text');
  expect(await subFolders('.Quillnest/QKN/MyTemplate')).toEqual(['Café 1', 'Copy']);
  expect(await subFolders('.Quillnest/QKN/MyTemplate/Copy')).toEqual([]);
  expect(await subFolders('.Quillnest/nowhere')).toBeNull();
  expect(await deleteFolder('.Quillnest/QKN/MyTemplate/Copy')).toBe(true);
  expect(await deleteFolder('.Quillnest/QKN/MyTemplate/Copy', (done) => reports.push(done))).toBe(false);
  expect(reports).toEqual([true, false]);
});
