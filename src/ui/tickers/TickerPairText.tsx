import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    base: { flexShrink: 1, fontSize: 14, lineHeight: 18, fontWeight: '700', color: theme.accent },
    quote: { fontSize: 11, fontWeight: '400', color: theme.accentSub },
    tag: { marginLeft: 10, paddingHorizontal: 4, borderRadius: 4, backgroundColor: theme.primary },
    tagText: { fontSize: 11, lineHeight: 15, fontWeight: '500', color: '#FFFFFF' },
  });

/** Name of a market in a list, with the base coin in bold. Without `quote` it is the name of a coin. */
export const TickerPairText = memo(function TickerPairText({ base, quote }: { base: string; quote?: string }) {
  const styles = useStyle(createStyles);
  return (
    <Text numberOfLines={1} style={styles.base}>
      {base}
      {quote ? <Text style={styles.quote}>{`/${quote}`}</Text> : null}
    </Text>
  );
});

/** Label behind the name of a market that is traded without a fee. */
export function ZeroFeeTag() {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.tag}>
      <Text style={styles.tagText}>0 Fee</Text>
    </View>
  );
}
