import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});

interface Props {
  size: number;
  source: ImageSourcePropType;
  /** Style of the circle. A `padding` leaves a ring of its background around the picture. */
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  /** Called when the picture doesn't exist. */
  onError?: () => void;
}

/** A picture in the shape of a circle. */
export function RoundAvatar({ size, source, style, imageStyle, onError }: Props) {
  const padding = StyleSheet.flatten(style)?.padding;
  const inner = size - 2 * (typeof padding === 'number' ? padding : 0);
  const circle = (side: number) => ({ width: side, height: side, borderRadius: side / 2 });
  return (
    <View style={[styles.circle, circle(size), style]}>
      <Image source={source} resizeMode="cover" onError={onError} style={[circle(inner), imageStyle]} />
    </View>
  );
}
