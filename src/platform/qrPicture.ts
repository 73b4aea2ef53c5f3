import { scanFromURLAsync } from 'expo-camera';
import { launchImageLibraryAsync } from 'expo-image-picker';

/** A picture that the user chose: the text of its QR code, null without one, undefined when none was chosen. */
export async function readQrPicture(): Promise<string | null | undefined> {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images' });
  const [picture] = assets ?? [];
  if (!picture) return undefined;
  const [code] = await scanFromURLAsync(picture.uri, ['qr']).catch(() => []);
  return code?.data ?? null;
}
