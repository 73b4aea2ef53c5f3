import { saveToLibraryAsync } from 'expo-media-library/legacy';
import { shareAsync } from 'expo-sharing';
import type { ViewInstance } from 'react-native';
import { captureRef } from 'react-native-view-shot';
import { checkWriteExternalStorage } from './permissions';

const TYPE = 'image/jpeg';

/** A picture of a part of the page, also of one that lies outside the screen; answers its address. */
export const takePicture = (view: ViewInstance): Promise<string> => captureRef(view, { format: 'jpg', quality: 1 });

/** Into the phone's photo library. Answers whether its owner lets the app do that. */
export async function savePicture(picture: string, _name: string): Promise<boolean> {
  if ((await checkWriteExternalStorage()) !== 'granted') return false;
  await saveToLibraryAsync(picture);
  return true;
}

/** To whatever the system's share sheet offers. Absent where pictures can only be saved. */
export const sendPicture: ((picture: string) => Promise<void>) | undefined = (picture) =>
  shareAsync(picture, { mimeType: TYPE, UTI: 'public.jpeg' });
