import { Image } from 'react-native';
import type { ReadyPicture } from '../ShareData';
import { POSTER } from './size';

/** Shows a finished picture in its own shape: nothing is cut off or added around it. */
export function ReadyPoster({ picture: { address, width, height } }: { picture: ReadyPicture }) {
  const scale = Math.min(POSTER.width / width, POSTER.height / height);
  return <Image source={{ uri: address }} style={{ width: width * scale, height: height * scale }} />;
}
