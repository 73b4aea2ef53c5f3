import type { ImageStyle, StyleProp } from 'react-native';
import { Picture } from './Icon';

/** The way from an order to its picture for others. */
export const ShareIcon = ({ imageStyle }: { imageStyle?: StyleProp<ImageStyle> }) => (
  <Picture source="share" size={22} style={imageStyle} />
);
