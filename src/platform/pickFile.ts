import { File } from 'expo-file-system';

export interface PickedFile {
  /** Address of the picture or document on the device. */
  uri: string;
  /** MIME type, such as "image/jpeg". */
  type: string;
  name: string;
}

const usualName = (uri: string): string => uri.split('/').at(-1) ?? '';

/**
 * A picture of the library or a document of the device; `undefined` when the user chose none. Each picker's kit loads
 * when it is first used.
 */
export async function pickFile(kind: 'image' | 'doc'): Promise<PickedFile | undefined> {
  if (kind === 'image') {
    const { launchImageLibraryAsync } = await import('expo-image-picker');
    const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images', quality: 0.8 });
    const [picture] = assets ?? [];
    if (!picture) return undefined;
    const { uri, mimeType = 'image/jpeg', fileName } = picture;
    return { uri, type: mimeType, name: fileName ?? usualName(uri) };
  }
  const { getDocumentAsync } = await import('expo-document-picker');
  const { assets } = await getDocumentAsync({ type: ['application/pdf', 'image/*'] });
  const [document] = assets ?? [];
  return document && { uri: document.uri, type: document.mimeType ?? 'application/pdf', name: document.name };
}

/**
 * Pictures of the library, in the order in which the user chose them; an empty list when the user changed their mind.
 */
export async function pickPictures(most: number): Promise<PickedFile[]> {
  const { launchImageLibraryAsync } = await import('expo-image-picker');
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: 'images',
    allowsMultipleSelection: most > 1,
    orderedSelection: true,
    selectionLimit: most,
  });
  return (assets ?? [])
    .slice(0, most)
    .map(({ uri, mimeType = 'image/jpeg', fileName }) => ({ uri, type: mimeType, name: fileName ?? usualName(uri) }));
}

const QUALITY = 0.8;

/**
 * Redraws a picture as a JPEG without anything that the camera stored beside it, such as the place where it was taken.
 * No side is longer than `longest` pixels.
 */
export async function redrawPicture({ uri, name }: PickedFile, longest: number): Promise<PickedFile> {
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  const picture = await ImageManipulator.manipulate(uri).renderAsync();
  const { width, height } = picture;
  const side = width > height ? { width: longest } : { height: longest };
  const fitting =
    Math.max(width, height) > longest ? await ImageManipulator.manipulate(picture).resize(side).renderAsync() : picture;
  const saved = await fitting.saveAsync({ format: SaveFormat.JPEG, compress: QUALITY });
  return { uri: saved.uri, type: 'image/jpeg', name };
}

export const readBytes = (uri: string): Promise<Uint8Array> => new File(uri).bytes();
