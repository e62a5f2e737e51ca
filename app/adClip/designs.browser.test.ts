import { expect, test } from 'vitest';
import { newUpload } from '../../phone/page/gallery/send';
import { phoneReady } from '../../phone/page/phone';
import { setActivePlayerType } from '../common/choosePlayerType';
import { files } from '../common/plugins/files';
import { insertTemplateInfo, savedTemplates } from '../common/savedTemplates';
import { recordWith, testContent, testContext } from '../lfd/testContent';
import { CreateLFD } from '../lfd/writer';
import { updateDesigns } from './designs';

const folder = '.Quillnest/ORVIX/MyTemplate';
const documentOf = (name: string) => `${folder}/${name}/${name}.LFD`;

async function save(name: string, video: string) {
  const path = documentOf(name);
  const record = recordWith('Video', {
    ...{ OriginalPath: `/media/${video}.mp4`, FilePath: 'still.jpg' },
    ...{ Duration: '00:00:10.00', Start: '00:00:00.00', RepeatPeriod: '00:00:10.00' },
  });
  await files.write(path, CreateLFD(testContent(record), testContext({ globlePlayerType: 4 })));
  await files.write(`${folder}/${name}/still.jpg`, 'old');
  await insertTemplateInfo(`${name}.LFD`, path, `${path}.PNG`, 'L', 'landscape', 4, 10);
}

const saved = (name: string) => savedTemplates().find(({ templateName }) => templateName === `${name}.LFD`);

test('designs play a clip that was made again to its end, and count as changed', async () => {
  await phoneReady();
  await setActivePlayerType(4);
  await save('With clip', 'Our offers');
  await save('With film', 'A bakery');
  const [before, other] = [saved('With clip'), saved('With film')];
  const facts = { kind: 'video', width: 1920, height: 1080, duration: 25_300 } as const;
  const sheet = new OffscreenCanvas(16, 9);
  sheet.getContext('2d');
  const still = await sheet.convertToBlob();
  await newUpload(new File(['film'], 'Our offers.mp4'), { ...facts, still }, 1)();
  await updateDesigns('/media/Our offers.mp4');

  expect(saved('With film')).toEqual(other);
  expect(saved('With clip')).toMatchObject({ templateId: before?.templateId, duration: 25 });
  expect(saved('With clip')?.version).toBeGreaterThan(before?.version ?? 0);
  const document = await files.readText(documentOf('With clip'));
  expect(document.match(/00:00:25\.00/g)).toHaveLength(2);
  expect((await files.readBytes(`${folder}/With clip/still.jpg`)).size).toBe(still.size);
});
