import { File } from 'expo-file-system';

export interface PickedFile {
  /** Where the picture or document lies until it is sent. */
  uri: string;
  /** Its MIME type. */
  type: string;
  name: string;
}

const usualName = (uri: string): string => uri.split('/').at(-1) ?? '';

/** A picture of the library or a document of the device; nothing when none was chosen. Each picker loads when it is asked. */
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

export const readBytes = (uri: string): Promise<Uint8Array> => new File(uri).bytes();
