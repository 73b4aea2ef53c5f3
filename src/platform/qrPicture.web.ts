import { chooseFiles } from './chooseFiles.web';
import { codeReader } from './qrDecoder.web';

/**
 * Longest sides (pixels) at which a picture is searched: a code can be lost in too many pixels as well as in too few.
 */
const SIZES = [800, 1600, 400];

export async function readQrPicture(): Promise<string | null | undefined> {
  const [file] = await chooseFiles('image/*');
  if (!file) return undefined;
  const picture = await createImageBitmap(file).catch(() => null);
  if (!picture) return null;
  const read = await codeReader();
  for (const longest of SIZES) {
    const text = await read(picture, longest);
    if (text) return text;
  }
  return null;
}
