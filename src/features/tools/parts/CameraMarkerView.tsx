/*
 * Darkens the camera's picture except for a square window, in which a line runs from top to bottom
 * again and again. Bands above, beside and below leave the window open, and the hint stands in the
 * lowest one. Touches pass through the cover.
 */
import { useEffect, useRef } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { useNativeDriver } from '@/ui/motion';
import { Text } from '@/ui/text/Text';

const WINDOW = 250;
const SCAN_TIME = 3000;
const MARK = '#5793F1';

const band = { backgroundColor: '#000000B3' } as const;
const corner = { position: 'absolute', backgroundColor: MARK } as const;

/**
 * The bands above and below share the remaining height 1 to 2, so the window sits higher than the
 * middle: of 850 points, 250 go to the window, 200 above it and 400 below.
 */
const styles = StyleSheet.create({
  marker: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  above: { ...band, flex: 1 },
  row: { flexDirection: 'row' },
  beside: { ...band, flex: 1 },
  window: { width: WINDOW, height: WINDOW, overflow: 'hidden' },
  below: { ...band, flex: 2, alignItems: 'center', paddingTop: 40, paddingHorizontal: 32 },
  hint: { fontSize: 14, lineHeight: 17, textAlign: 'center', color: '#FFFFFF' },
  upright: { ...corner, width: 2, height: 10 },
  flat: { ...corner, width: 10, height: 2 },
  line: { height: 2, backgroundColor: MARK },
});

/**
 * At each place an upright and a flat bar meet and form an angle.
 */
const CORNERS = [
  { top: 0, left: 0 },
  { top: 0, right: 0 },
  { bottom: 0, left: 0 },
  { bottom: 0, right: 0 },
];

function ScanLine() {
  const way = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    // The line moves evenly, so after 1500 ms it is at 125. It moves by `translateY` because the
    // native driver can animate transforms but not layout. At 250 it has left the window, whose
    // hidden overflow cuts it off.
    const scan = Animated.loop(
      Animated.timing(way, { toValue: WINDOW, duration: SCAN_TIME, easing: Easing.linear, useNativeDriver }),
    );
    scan.start();
    // Without this the endless loop would go on after the cover is gone.
    return () => scan.stop();
  }, [way]);
  return <Animated.View style={[styles.line, { transform: [{ translateY: way }] }]} />;
}

/** Cover over the camera's picture, with a window for the code. */
export function CameraMarkerView({ bottomDesc }: { bottomDesc?: string }) {
  return (
    <View style={styles.marker}>
      <View style={styles.above} />
      <View style={styles.row}>
        <View style={styles.beside} />
        <View style={styles.window}>
          <ScanLine />
          {CORNERS.map((place) => (
            <View key={JSON.stringify(place)} style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}>
              <View style={[styles.upright, place]} />
              <View style={[styles.flat, place]} />
            </View>
          ))}
        </View>
        <View style={styles.beside} />
      </View>
      <View style={styles.below}>{bottomDesc !== undefined && <Text style={styles.hint}>{bottomDesc}</Text>}</View>
    </View>
  );
}
