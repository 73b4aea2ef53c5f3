import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useOrderProfits } from '@/core/orders/useOrderProfit';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { copyIds } from '../testIds';
import { Section } from './Section';
import { sumOfCopies } from './sumOfCopies';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 12 },
    figure: { flex: 1, gap: 2 },
    title: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    value: { fontSize: 18, lineHeight: 24, fontWeight: '700', color: theme.accent },
  });

/** What several copies of one bot hold and have earned together. */
export function CopiesSummary({ copies }: { copies: readonly BotOrder[] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  const profits = useOrderProfits(copies);
  const { investment, profit } = useMemo(() => sumOfCopies(profits), [profits]);
  const coin = copies[0]?.quote ?? '';
  const gain = amountText(profit, coin, { sign: true });
  return (
    <Section title={$st('copy_all_copies', { count: copies.length })} testID={copyIds.summary}>
      <View style={styles.row}>
        <View style={styles.figure}>
          <Text style={styles.title}>{$st('copy_all_invested')}</Text>
          <Text style={styles.value}>{amountText(investment, coin)}</Text>
        </View>
        <View style={styles.figure}>
          <Text style={styles.title}>{$st('copy_all_profit')}</Text>
          <Text style={[styles.value, { color: colorOf(gain) }]}>{gain}</Text>
        </View>
      </View>
    </Section>
  );
}
