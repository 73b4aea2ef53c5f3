import regular from '@expo-google-fonts/roboto/400Regular/Roboto_400Regular.ttf';
import medium from '@expo-google-fonts/roboto/500Medium/Roboto_500Medium.ttf';
import bold from '@expo-google-fonts/roboto/700Bold/Roboto_700Bold.ttf';

const WEIGHTS = { 400: regular, 500: medium, 700: bold };

/** One family with its weights. */
export const FONT_FILES = Object.entries(WEIGHTS).map(([weight, url]) => ({ weight, url }));

/** Texts show in the system's font until it is there. */
export function installFonts(): void {
  for (const { weight, url } of FONT_FILES) {
    const face = new FontFace('Roboto', `url(${url})`, { weight, display: 'swap' });
    document.fonts.add(face);
    face.load().catch(() => {});
  }
}
