import plainFont from '@expo-google-fonts/noto-sans/400Regular/NotoSans_400Regular.ttf?url';
import heavyFont from '@expo-google-fonts/rubik/800ExtraBold/Rubik_800ExtraBold.ttf?url';

/** Loads a plain and a heavy font. */
export async function loadTestFonts(): Promise<void> {
  const files = { 'NotoSans-Regular': plainFont, 'Rubik-ExtraBold': heavyFont };
  for (const [family, file] of Object.entries(files))
    document.fonts.add(await new FontFace(family, `url(${file})`).load());
}
