/*
 * Gallery page that shows the badge with a figure that keeps changing, with fixed figures of each
 * sign, without a figure and with a long one. The last state shows AutoFitText by itself.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { ChangeBadge } from '@/ui/tickers/ChangeBadge';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 12 }, figure: { fontWeight: '700' } });

/**
 * Changes the figure every two seconds, which sets off the badge's movement again and again.
 */
function Ticking() {
  const [change, setChange] = useState(0.0123);
  useEffect(() => {
    // Turns the sign and adds one percent: 0.0123 becomes -0.012423, then 0.01254723. The updater
    // gets the last value, so the effect can run once and still not work with an old figure.
    const timer = setInterval(() => setChange((last) => -last * 1.01), 2000);
    // Without this the timer would go on after the page has closed.
    return () => clearInterval(timer);
  }, []);
  return <ChangeBadge change={change} of="BTC/USD" />;
}

export const entry: GalleryEntry = {
  name: 'ChangeBadge',
  from: '@/ui/tickers/ChangeBadge',
  use: 'How far a price has moved; it dips for a moment when the figure changes. Its text is an AutoFitText, whose size follows from its length.',
  states: [
    { title: 'ticking', render: Ticking },
    {
      title: 'up, down, still, not known',
      render: () => (
        <View style={styles.row}>
          {[0.0512, -0.0199, 0, undefined].map((change) => (
            <ChangeBadge key={change} change={change} of="BTC/USD" />
          ))}
        </View>
      ),
    },
    { title: 'long', render: () => <ChangeBadge change={123.4567} of="BTC/USD" /> },
    {
      title: 'AutoFitText',
      // Six and ten characters get the same width and the same largest size, so the two can be
      // compared.
      render: () => (
        <View style={styles.row}>
          {['+1.25%', '+12345.67%'].map((text) => (
            <AutoFitText
              key={text}
              textWidth={100}
              maxFontSize={15}
              style={[styles.figure, { color: useTheme().accent }]}
            >
              {text}
            </AutoFitText>
          ))}
        </View>
      ),
    },
  ],
};
