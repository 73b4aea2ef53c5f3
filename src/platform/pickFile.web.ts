/*
 * Lets a browser user pick files and hands them on as object URLs, which the other functions here
 * read back with `fetch`. Redrawing goes through a canvas, which keeps only the pixels, and yields
 * a new object URL beside the old one. Each URL holds its data until it is revoked or the page
 * goes away.
 */
import { chooseFiles } from './chooseFiles.web';
import type { PickedFile } from './pickFile';

export type { PickedFile };

const ACCEPTED = { image: 'image/*', doc: 'application/pdf,image/*' };

/** Lets the user choose files. Their addresses are good as long as the page is open. */
const pick = async (accept: string, multiple: boolean): Promise<PickedFile[]> =>
  (await chooseFiles(accept, multiple)).map((file) => ({
    uri: URL.createObjectURL(file),
    type: file.type,
    name: file.name,
  }));

/**
 * An empty choice has no first element, so the result is `undefined`.
 */
export const pickFile = async (kind: 'image' | 'doc'): Promise<PickedFile | undefined> =>
  (await pick(ACCEPTED[kind], false))[0];

/**
 * The file dialog is told only whether several files may be chosen, not how many, so surplus ones
 * are cut off here.
 */
export const pickPictures = async (most: number): Promise<PickedFile[]> =>
  (await pick(ACCEPTED.image, most > 1)).slice(0, most);

const QUALITY = 0.8;

export async function redrawPicture({ uri, name }: PickedFile, longest: number): Promise<PickedFile> {
  const picture = await createImageBitmap(await (await fetch(uri)).blob());
  // A picture of 4000 by 3000 with `longest` 2000 gets scale 0.5 and becomes 2000 by 1500. The
  // limit of 1 keeps smaller pictures at their size.
  const scale = Math.min(1, longest / Math.max(picture.width, picture.height));
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(picture.width * scale);
  canvas.height = Math.round(picture.height * scale);
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('The browser has drawn no picture');
  // A JPEG has no transparent parts: without a white ground they would be black.
  pen.fillStyle = '#FFFFFF';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height);
  // Frees the decoded pixels now instead of at garbage collection; the canvas has its own copy.
  picture.close();
  const drawn = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', QUALITY));
  if (!drawn) throw new Error('The browser has drawn no picture');
  return { uri: URL.createObjectURL(drawn), type: drawn.type, name };
}

export async function readBytes(uri: string): Promise<Uint8Array> {
  const answer = await fetch(uri);
  return new Uint8Array(await answer.arrayBuffer());
}
