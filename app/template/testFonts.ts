import plainFont from '@expo-google-fonts/noto-sans/400Regular/NotoSans_400Regular.ttf?url';
import thaiFont from '@expo-google-fonts/noto-sans-thai/400Regular/NotoSansThai_400Regular.ttf?url';
import heavyFont from '@expo-google-fonts/rubik/800ExtraBold/Rubik_800ExtraBold.ttf?url';

/** Loads a heavy font and a plain one, with Thai letters, as the machine may have none. */
export async function loadTestFonts(): Promise<void> {
  const faces = [
    new FontFace('NotoSans-Regular', `url(${plainFont})`),
    new FontFace('NotoSans-Regular', `url(${thaiFont})`, { unicodeRange: 'U+E00-E7F' }),
    new FontFace('Rubik-ExtraBold', `url(${heavyFont})`),
  ];
  for (const face of faces) document.fonts.add(await face.load());
}
