import { useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { encode } from 'uqr';
import { Path, Svg } from './icons/svg';

/** Cameras want a light frame around the code, also on a dark page. */
const styles = StyleSheet.create({ frame: { padding: 12, borderRadius: 12, backgroundColor: '#FFFFFF' } });

interface Props {
  text: string;
  size?: number;
  /**
   * Pixels in each point; 1 by default. A higher number only suits a picture that is drawn with at least as many
   * pixels.
   */
  fineness?: number;
  /** Style of the frame. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Shows a text as a QR code, which another phone can read. */
export function QrCode({ text, size = 150, fineness = 1, style, testID }: Props) {
  const { squares, dark } = useMemo(() => {
    const code = encode(text, { border: 0 });
    const rows = code.data.map((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')).join(''));
    return { squares: code.size, dark: rows.join('') };
  }, [text]);
  // Squares of whole pixels leave no gaps between them.
  const side = (squares * Math.max(Math.floor((size * fineness) / squares), 1)) / fineness;
  return (
    <View testID={testID} aria-label={text} role="img" style={[styles.frame, style]}>
      <Svg width={side} height={side} viewBox={`0 0 ${squares} ${squares}`}>
        <Path d={dark} fill="#000000" />
      </Svg>
    </View>
  );
}
