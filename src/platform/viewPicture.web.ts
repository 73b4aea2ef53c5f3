import { toBlob } from 'html-to-image';
import type { ViewInstance } from 'react-native';
import { fontsInUse } from './fonts.web';

/**
 * Empty picture that replaces an icon or a photo whose host doesn't let pages read it: the rest of the picture is drawn
 * all the same.
 */
const NOTHING = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==';

/** Pixels for each point of a picture: enough to look sharp on every phone that it is sent to. */
const PIXELS = 3;

const asDataAddress = (file: Blob): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });

const fontAddresses = new Map<string, Promise<string>>();

function fontAddress(url: string): Promise<string> {
  const known = fontAddresses.get(url);
  if (known) return known;
  const reading = fetch(url).then(async (answer) => asDataAddress(await answer.blob()));
  fontAddresses.set(url, reading);
  reading.catch(() => fontAddresses.delete(url));
  return reading;
}

/**
 * Styles that put the page's fonts into a picture. The picture is drawn without the page: in other fonts, its words
 * would stand elsewhere.
 */
async function fontStyles(): Promise<string> {
  const faces = fontsInUse().map(
    async ({ weight, letters, url }) =>
      `@font-face{font-family:Roboto;font-weight:${weight};unicode-range:${letters};src:url(${await fontAddress(url)})}`,
  );
  return (await Promise.all(faces)).join('');
}

export async function takePicture(view: ViewInstance): Promise<string> {
  const picture = await toBlob(view as unknown as HTMLElement, {
    pixelRatio: PIXELS,
    fontEmbedCSS: await fontStyles(),
    imagePlaceholder: NOTHING,
  });
  if (!picture) throw new Error('The browser has drawn no picture');
  return URL.createObjectURL(picture);
}

/** Saves a picture as a download. */
export async function savePicture(picture: string, name: string): Promise<boolean> {
  const link = document.createElement('a');
  link.href = picture;
  link.download = `${name}.png`;
  link.click();
  // The browser reads the picture only after the click.
  setTimeout(() => URL.revokeObjectURL(picture), 60_000);
  return true;
}

export const sendPicture: ((picture: string) => Promise<void>) | undefined = undefined;
