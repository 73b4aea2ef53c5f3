/*
 * Draws a card with the value of the whole market and its change over three periods. The change of
 * the last 24 hours picks the gradient, and the theme decides which colour stands for a rise. The
 * card can be drawn before its data: it then has a neutral gradient, and its figures are formatted
 * from undefined.
 */
import { StyleSheet, View } from 'react-native';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { linearGradient } from '@/ui/layout/linearGradient';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';
import { marketIds } from '../testIds';
import type { TotalCap } from './coinCap';

/**
 * Each pair holds the start and the end of a gradient that runs to the right.
 */
const GREEN = ['#3BC469', '#00C483'];
const RED = ['#FF7337', '#FF5E5E'];
const NEITHER = ['#0EC1B7', '#3DD97B'];

const styles = StyleSheet.create({
  card: { marginHorizontal: 16, marginVertical: 12, padding: 16, borderRadius: 12, flexDirection: 'row' },
  total: { flex: 1 },
  title: { fontSize: 12, lineHeight: 16, color: '#FFFFFF' },
  figure: { marginTop: 6, lineHeight: 26, fontWeight: '700', color: '#FFFFFF' },
  changes: { flexDirection: 'row', alignItems: 'flex-end', gap: 14 },
  change: { marginTop: 6, fontSize: 13, lineHeight: 26, fontWeight: '500', color: '#FFFFFF' },
});

/** Market value of all coins together, on green or red by its change in the last 24 hours. */
export function HeaderTotalView({ cmcInfo }: { cmcInfo: TotalCap | undefined }) {
  const $st = useStr();
  const { reversed } = useTheme();
  const { currency, exchangeRate } = useExchangeRate();
  // In a reversed theme red means up. A change of -0.02 is then drawn on green, and on red
  // otherwise.
  const [up, down] = reversed ? [RED, GREEN] : [GREEN, RED];
  // Once the data is there, a missing change counts as 0, and 0 counts as up. `NEITHER` is only
  // for the time without data.
  const colors = cmcInfo ? ((cmcInfo.cap_change_percent_24h ?? 0) < 0 ? down : up) : NEITHER;
  // `as const` keeps each entry a pair of title and change, so both have their own type when taken
  // apart below. The titles also serve as keys and so have to differ.
  const changes = [
    [$st('cmc_24h'), cmcInfo?.cap_change_percent_24h],
    [$st('cmc_7d'), cmcInfo?.cap_change_percent_7d],
    [$st('cmc_30d'), cmcInfo?.cap_change_percent_30d],
  ] as const;
  // The total is converted from dollars at the exchange rate. Changes are fractions, so 0.015 is
  // shown as 1.5 percent with its sign.
  return (
    <View style={[styles.card, linearGradient('right', ...colors)]}>
      <View style={styles.total}>
        <Text style={styles.title}>{`${$st('cmc_total_cap')} ${currency}`}</Text>
        <AutoFitText testID={marketIds.capTotal} textWidth={165} maxFontSize={20} style={styles.figure}>
          {NumberUtils.toShortString(SafeDecimal.known(cmcInfo?.cap_total)?.mul(exchangeRate), true)}
        </AutoFitText>
      </View>
      <View style={styles.changes}>
        {changes.map(([title, change]) => (
          <View key={title}>
            <Text style={styles.title}>{title}</Text>
            <Text style={styles.change}>{percentText(SafeDecimal.known(change)?.mul(100), { sign: true })}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}
