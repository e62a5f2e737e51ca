import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { beforeEach, describe, expect, test } from 'vitest';
import { table } from '../../app/resource/lang/en';
import { coachMarkData } from './helpCallouts';
import { coachMarkBGData } from './helpLabels';
import { type HelpStep, helpSteps } from './helpSteps';
import { useLanguageTable } from './texts';

const steps = Object.keys(helpSteps) as HelpStep[];
const isBlank = (text: string) => text.trim() === '';

beforeEach(() => useLanguageTable(table));

test('every step has its picture', () => {
  const folder = resolve(import.meta.dirname, '../../app/resource/img/coach_mark');
  const missing = steps.filter((step) => {
    const number = String(helpSteps[step].number).padStart(2, '0');
    return !existsSync(resolve(folder, `coachmark_bg_${number}.png`));
  });
  expect(missing).toEqual([]);
});

test('every place in the help has a text', () => {
  const blank = steps.filter((step) => {
    const callouts = coachMarkData[step].flatMap(({ headline, explanation }) => [headline, explanation]);
    const labels = coachMarkBGData[step].map(({ content }) => content);
    return [...callouts, ...labels].some((text) => isBlank(text(false)));
  });
  expect(blank).toEqual([]);
});

describe('composed texts', () => {
  const [, selected, added] = coachMarkData.AD_STEP2;

  test('name the kinds of content, also in a language that leaves them out of the message', () => {
    expect(selected?.headline(false)).toBe('Selected Content  (Image / Video)');
    const PDX_SID_MIX_SELECTED_CONTENT = 'Auswahl';
    useLanguageTable({ ...table, CoachMark: { ...table.CoachMark, PDX_SID_MIX_SELECTED_CONTENT } });
    expect(selected?.headline(false)).toBe('Auswahl (Image / Video)');
  });

  test.each([
    ['iOS', true, ': 1920 * 1080 / 1280 * 720 '],
    ['Android', false, ': 1280 * 720 '],
  ])('list the video resolutions of %s', (_platform, isIOS, end) => {
    expect(added?.explanation(isIOS).endsWith(end)).toBe(true);
  });

  test('show sample displays with their storage', () => {
    const shown = coachMarkBGData.QS_STEP8.map(({ content }) => content(false));
    expect(shown.slice(2, 6)).toEqual([
      '[Signage] Display 01',
      'Storage: Internal (1.0GB/1.9GB)',
      '[Signage] Display 02',
      'Storage: External (1.0GB/1.9GB)',
    ]);
  });
});
