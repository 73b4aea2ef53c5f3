import { saveToLibraryAsync } from 'expo-media-library/legacy';
import { shareAsync } from 'expo-sharing';
import type { ViewInstance } from 'react-native';
import { captureRef } from 'react-native-view-shot';
import { checkWriteExternalStorage } from './permissions';

const TYPE = 'image/jpeg';

/** Takes a picture of a part of the page, also of one outside the screen. Answers the picture's address. */
export const takePicture = (view: ViewInstance): Promise<string> => captureRef(view, { format: 'jpg', quality: 1 });

/** Saves a picture in the phone's photo library. Answers whether the user lets the app do that. */
export async function savePicture(picture: string, _name: string): Promise<boolean> {
  if ((await checkWriteExternalStorage()) !== 'granted') return false;
  await saveToLibraryAsync(picture);
  return true;
}

/** Hands a picture to the system's share sheet. Absent where pictures can only be saved. */
export const sendPicture: ((picture: string) => Promise<void>) | undefined = (picture) =>
  shareAsync(picture, { mimeType: TYPE, UTI: 'public.jpeg' });
