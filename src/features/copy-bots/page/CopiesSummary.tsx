/*
 * Shows what a user's copies of one bot amount to together. The per-order profits from
 * useOrderProfits are added up into an investment, a profit and a percent, and if each copy
 * carries an exchangeGridV4Order, a second part adds the grid profits and a button to take them
 * out. One copy of another kind is enough to leave that second part out. Both parts print their
 * amounts in one coin, taken from the first copy.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useOrderProfits } from '@/core/orders/useOrderProfit';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { openProfitRelease, useDesk } from '@/features/bots';
import { amountText, percentText } from '@/lib/common/figures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { PButton } from '@/ui/buttons/PButton';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { copyIds } from '../testIds';
import { Section } from './Section';
import { sumOfCopies, sumOfGrids } from './sumOfCopies';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 12, marginBottom: 12 },
    figure: { flex: 1, gap: 2 },
    title: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    value: { fontSize: 18, lineHeight: 24, fontWeight: '700', color: theme.accent },
    small: { fontSize: 14, lineHeight: 20 },
  });

/**
 * The later entries of the style array win, so isSmall overrides the font size of value, and a
 * given color replaces the theme's accent. Without a color, the entry is false and the accent
 * stays.
 */
function Figure({ title, value, color, isSmall }: { title: string; value: string; color?: string; isSmall?: boolean }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.figure}>
      <Text style={styles.title}>{title}</Text>
      <Text style={[styles.value, isSmall && styles.small, color !== undefined && { color }]}>{value}</Text>
    </View>
  );
}

/** Profit that copied grids have earned by trading, with a button that takes out all of it. */
function GridProfits({ copies, coin }: { copies: readonly BotOrder[]; coin: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const desk = useDesk();
  // These sums come straight from the orders and are worked out on each render, unlike the
  // memoized sums in CopiesSummary.
  const { extractable, drawn, trades } = sumOfGrids(copies);
  return (
    <>
      <View style={styles.row}>
        <Figure isSmall title={$st('copy_all_extractable')} value={amountText(extractable, coin)} />
        <Figure isSmall title={$st('copy_all_drawn')} value={amountText(drawn, coin)} />
        <Figure isSmall title={$st('copy_all_trades')} value={String(trades)} />
      </View>
      <PButton
        small
        block
        type="cancelV2"
        testID={copyIds.release}
        text={$st('grid_v4_release_all_profit')}
        onPress={() => void openProfitRelease(copies, desk)}
      />
    </>
  );
}

/** Investment and profit of several copies of one bot together. */
export function CopiesSummary({ copies }: { copies: readonly BotOrder[] }) {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const colorOf = useGainColor();
  // One hook call covers the whole list, so the number of hooks stays the same when a copy is
  // added or stops.
  const profits = useOrderProfits(copies);
  const { investment, profit, percent } = useMemo(() => sumOfCopies(profits), [profits]);
  // The sums are printed with this one coin and nothing is converted, so the copies have to share
  // their quote coin. An empty list gives an empty name.
  const coin = copies[0]?.quote ?? '';
  const amount = amountText(profit, coin, { sign: true });
  // Without a percent, the amount stands alone rather than with empty brackets. The colour is
  // later chosen from this finished text, sign included.
  const gain = percent ? `${amount} (${percentText(percent, { sign: true })})` : amount;
  return (
    <Section title={$st('copy_all_copies', { count: copies.length })} testID={copyIds.summary}>
      <View style={styles.row}>
        <Figure title={$st('copy_all_invested')} value={amountText(investment, coin)} />
        <Figure title={$st('copy_all_profit')} value={gain} color={colorOf(gain)} />
      </View>
      {copies.every((copy) => 'exchangeGridV4Order' in copy) && <GridProfits copies={copies} coin={coin} />}
    </Section>
  );
}
