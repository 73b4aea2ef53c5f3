/*
 * Explains the profit of the last day in a bottom sheet. `useDayProfitSheet` returns a function
 * that opens the sheet with the profits it is given; the sheet shows their total in dollars, then
 * the rows for each coin, and a note while settling is still going on. The profits are passed in
 * when it opens, so a later reading of the wallet doesn't change an open sheet.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { now } from '@/lib/common/serverTime';
import { isDollar } from '@/lib/earn/dollarSums';
import type { WireDualWallet } from '@/lib/earn/wireDual';
import { LabelButton } from '@/ui/buttons/LabelButton';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { settlingUntil, structuredDayProfit } from './overviewFigures';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { paddingHorizontal: 24, paddingBottom: 24, gap: 12 },
    sum: { fontSize: 26, lineHeight: 34, fontWeight: '700', color: theme.accent },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    row: { marginTop: 0, paddingVertical: 4 },
  });

type Profits = WireDualWallet['day_profit_list'];

function StructuredDayProfitSheet({ profits }: { profits: Profits }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const sheet = useAppSheet();
  // Undefined when nothing is being settled, which leaves out the note. The time is taken at
  // render, so the note doesn't go away by itself while the sheet stays open.
  const settling = settlingUntil(now());
  // A coin that isn't a dollar coin gives two rows, its interest and the price it was settled at;
  // a dollar coin gives the interest alone, as its price would tell nothing. The names contain the
  // coin and serve as React keys, so a coin should occur once in the list.
  const rows = profits.flatMap(({ coin, amount, delivery }) => [
    [$st('dual_interest_in', { coin }), amountText(amount, coin, { exact: true })] as const,
    ...(isDollar(coin) ? [] : [[$st('dual_settled_price_of', { coin }), priceWithCoin(delivery, 'USD')] as const]),
  ]);
  return (
    <SheetScrollView fits contentContainerStyle={styles.sheet}>
      <SheetTitle title={$st('structured_overview_24h_profit')} />
      <Text style={styles.sum}>{amountText(structuredDayProfit(profits), 'USD', { money: true })}</Text>
      <View>
        {rows.map(([name, value]) => (
          <LeftRightTextRow key={name} leftText={name} rightText={value} style={styles.row} />
        ))}
      </View>
      {settling !== undefined && (
        <Text style={styles.text}>{$st('dual_day_settling', { time: dates.hour_minute(settling) })}</Text>
      )}
      <Text style={styles.text}>{$st('dual_day_profit_text')}</Text>
      <LabelButton block text={$st('trade_got_it')} onPress={sheet.dismissAll} />
    </SheetScrollView>
  );
}

/** Tells how the profit of the last day is made up. */
export function useDayProfitSheet(): (profits: Profits) => void {
  const sheet = useAppSheet();
  return (profits) =>
    sheet.present(StackBottomSheetType.custom, <StructuredDayProfitSheet profits={profits} />, ['80%']);
}
