import { scanFromURLAsync } from 'expo-camera';
import { launchImageLibraryAsync } from 'expo-image-picker';

/**
 * Lets the user choose a picture and answers the text of its QR code: null without a code, `undefined` when no picture
 * was chosen.
 */
export async function readQrPicture(): Promise<string | null | undefined> {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images' });
  const [picture] = assets ?? [];
  if (!picture) return undefined;
  const [code] = await scanFromURLAsync(picture.uri, ['qr']).catch(() => []);
  return code?.data ?? null;
}
