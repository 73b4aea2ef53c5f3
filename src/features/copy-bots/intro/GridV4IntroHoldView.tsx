/*
 * Draws a small ring chart of a grid's two coins beside a legend with the share and amount of
 * each. The amounts come from the route's parameters and the price from the live ticker, so the
 * split moves with the market. While no share can be worked out, the ring has no slices, and the
 * legend still names both coins and their amounts.
 */
import { StyleSheet, View } from 'react-native';
import { useTicker } from '@/core/market/tickerHooks';
import type { RouteParams } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { PieChartV2 } from '@/ui/charts/PieChartV2';
import { Text } from '@/ui/text/Text';
import { copyIds } from '../testIds';
import { baseShare } from './shares';

const SIDE = 100;
/**
 * Base coin first, then quote coin. A slice and its legend mark take their colour from the same
 * item, so they can't drift apart.
 */
const COLORS = ['#FF7028', '#2FA7A0'] as const;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { marginTop: 12, flexDirection: 'row', alignItems: 'center', gap: 24 },
    pie: { width: SIDE, height: SIDE },
    legend: { flex: 1, gap: 12 },
    coin: { flexDirection: 'row', gap: 8 },
    mark: { width: 4, height: 36, borderRadius: 2 },
    name: { fontSize: 14, lineHeight: 18, fontWeight: '500', color: theme.accent },
    amount: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/** Shows how the worth of a grid is divided between its two coins. */
export function GridV4IntroHoldView({ base, quote, baseAmount, quoteAmount }: RouteParams['CopyBotIntro']) {
  const styles = useStyle(createStyles);
  // Counts both coins in the quote coin. With 2 base coins at a price of 30 and 40 quote coins,
  // the base is worth 60 of 100, which gives 0.6.
  const share = baseShare(baseAmount, quoteAmount, useTicker(base, quote)?.latest);
  // The quote coin gets the rest up to 1 instead of its own division, so the rounded parts still
  // add up: 0.3333 leaves 0.6667.
  const items = [
    { coin: base, amount: baseAmount, part: share, color: COLORS[0] },
    { coin: quote, amount: quoteAmount, part: share && new SafeDecimal(1).sub(share), color: COLORS[1] },
  ];
  // A part is an object, so this test drops only an unknown one; a share of zero passes it.
  const slices = items.flatMap(({ coin, part, color }) =>
    part ? [{ key: coin, value: part.toString(), color: [color, color] as const }] : [],
  );
  return (
    <View testID={copyIds.holds} style={styles.row}>
      <PieChartV2 data={slices} innerRadius={30} style={styles.pie} />
      <View style={styles.legend}>
        {items.map(({ coin, amount, part, color }) => (
          <View key={coin} style={styles.coin}>
            <View style={[styles.mark, { backgroundColor: color }]} />
            <View>
              <Text style={styles.name}>{part ? `${coin} · ${percentText(part.mul(100))}` : coin}</Text>
              <Text style={styles.amount}>{amountText(amount, coin)}</Text>
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}
