/*
 * Draws how the money of a grid is split between two coins at its start: a bar in two colours and,
 * below it, a legend with the percentages. Bar and legend are mapped from one array, so a coin has
 * the same colour and share in both. The caller passes the base share alone; the quote share
 * follows from it.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { Text } from '@/ui/text/Text';
import { gridIds } from '../testIds';

const BASE_COLOR = '#FFAC42';
const QUOTE_COLOR = '#46A0F8';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
    bar: { height: 8, marginTop: 8, flexDirection: 'row', gap: 2, borderRadius: 4, overflow: 'hidden' },
    legend: { marginTop: 8, flexDirection: 'row', justifyContent: 'space-between', flexWrap: 'wrap', columnGap: 24 },
    coin: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    dot: { width: 8, height: 8, borderRadius: 4 },
    text: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
  });

interface Props {
  base: string;
  quote: string;
  /** Part of the starting money that is in the base coin, in percent. */
  share: SafeDecimal;
}

/** Bar with the shares of the two coins that a grid begins with. */
export function StartingFunds({ base, quote, share }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The quote share is what the base share leaves of 100: a share of 51 gives flex 51 and 49 in
  // the bar. A share outside 0 to 100 would turn one of the two negative. The coin names are the
  // React keys in both lists, so they have to differ.
  const coins = [
    { coin: base, percent: share, color: BASE_COLOR },
    { coin: quote, percent: new SafeDecimal(100).sub(share), color: QUOTE_COLOR },
  ];
  return (
    <View>
      <Text style={styles.title}>{$st('bot_trading_initial_allocation')}</Text>
      <View style={styles.bar}>
        {coins.map(({ coin, percent, color }) => (
          <View key={coin} style={{ flex: percent.toNumber(), backgroundColor: color }} />
        ))}
      </View>
      <View testID={gridIds.funds} style={styles.legend}>
        {coins.map(({ coin, percent, color }) => (
          <View key={coin} style={styles.coin}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <Text style={styles.text}>
              {coin} {percentText(percent)}
            </Text>
          </View>
        ))}
      </View>
    </View>
  );
}
