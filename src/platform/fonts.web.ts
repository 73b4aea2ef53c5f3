import regularOthers from '@expo-google-fonts/roboto/400Regular/Roboto_400Regular.ttf';
import mediumOthers from '@expo-google-fonts/roboto/500Medium/Roboto_500Medium.ttf';
import boldOthers from '@expo-google-fonts/roboto/700Bold/Roboto_700Bold.ttf';
import regular from '../assets/fonts/roboto400.woff2';
import medium from '../assets/fonts/roboto500.woff2';
import bold from '../assets/fonts/roboto700.woff2';

/**
 * Letters for English, a tenth of the font. Their file was made with `pyftsubset FILE.ttf
 * --unicodes=U+20-FF,U+2000-2FFF --layout-features=kern,tnum --no-hinting --flavor=woff2`.
 */
const ENGLISH = 'U+0-FF, U+2000-2FFF';
/** Letters that only names and posts need. */
const OTHER_LETTERS = 'U+100-1FFF';

/** Files of one font family, by weight and letters. */
const FILES = [
  { weight: '400', letters: ENGLISH, url: regular },
  { weight: '500', letters: ENGLISH, url: medium },
  { weight: '700', letters: ENGLISH, url: bold },
  { weight: '400', letters: OTHER_LETTERS, url: regularOthers },
  { weight: '500', letters: OTHER_LETTERS, url: mediumOthers },
  { weight: '700', letters: OTHER_LETTERS, url: boldOthers },
];

const fonts: { weight: string; letters: string; url: string; face: FontFace }[] = [];

/**
 * Loads the fonts; texts show in the system's font until then. The first frame needs one weight, and the other weights
 * for the first page come behind its scripts. The browser loads the file of other letters when it meets one.
 */
export function installFonts(firstPage: Promise<void>): void {
  for (const { weight, letters, url } of FILES) {
    const face = new FontFace('Roboto', `url(${url})`, { weight, unicodeRange: letters, display: 'swap' });
    document.fonts.add(face);
    fonts.push({ weight, letters, url, face });
    if (letters === ENGLISH) void firstPage.then(() => face.load()).catch(() => {});
  }
}

/** Font files that the page has used so far. */
export const fontsInUse = () => fonts.filter(({ face }) => face.status === 'loaded');
