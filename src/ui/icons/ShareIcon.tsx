import type { ImageStyle, StyleProp } from 'react-native';
import { Picture } from './Icon';

/** The icon that opens the picture of an order, to share it. */
export const ShareIcon = ({ imageStyle }: { imageStyle?: StyleProp<ImageStyle> }) => (
  <Picture source="share" size={22} style={imageStyle} />
);
