import heavyFont from '@expo-google-fonts/lobster-two/700Bold/LobsterTwo_700Bold.ttf?url';
import { beforeAll, expect, test } from 'vitest';
import { BLANK_LAYOUT } from '../model/constants';
import { textInfo } from '../model/records';
import { testDesign } from '../model/testDesigns';
import { textOnDisplay } from './textOnDisplay';

const look = {
  text: 'Fresh bread every morning',
  fontSize: 60,
  fontFamily: 'LobsterTwo-Bold',
  fontBold: true,
};
const broken = 'Fresh bread every\nmorning';

beforeAll(async () => {
  document.fonts.add(await new FontFace(look.fontFamily, `url(${heavyFont})`).load());
});

test.each([
  ['older displays break the lines of a text', 2, false, { ...look, text: broken }],
  [
    'older displays let texts slide in a font of their own',
    2,
    true,
    { ...look, fontFamily: 'CorvaneZKMMedium_Latin', fontBold: false },
  ],
  ['high-end displays show a text as it is', 4, false, look],
  ['high-end displays let a text slide as it is', 4, true, look],
] as const)('%s', (_name, modelType, bTextSlide, shown) => {
  const line = Object.assign(textInfo(0, 0, 240, 100), look, { bTextSlide });
  expect(textOnDisplay(testDesign(modelType, BLANK_LAYOUT), line)).toMatchObject(shown);
});
