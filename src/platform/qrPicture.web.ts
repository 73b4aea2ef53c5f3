import { codeReader } from './qrDecoder.web';

const chooseFile = (): Promise<File | undefined> =>
  new Promise((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'image/*';
    input.onchange = () => resolve(input.files?.[0]);
    input.oncancel = () => resolve(undefined);
    input.click();
  });

/**
 * Longest sides (pixels) at which a picture is searched: a code can be lost in too many pixels as well as in too few.
 */
const SIZES = [800, 1600, 400];

export async function readQrPicture(): Promise<string | null | undefined> {
  const file = await chooseFile();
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
