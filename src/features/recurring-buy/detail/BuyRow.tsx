/*
 * Renders the table of a bot's buys: a header and rows with amount, price and time. Both go
 * through Columns, which fixes the widths in one place so that the titles stand above their
 * values. A row may carry a coloured tag beside its amount, chosen by the record's type. Skipped
 * buys use the same row as completed ones and differ by that tag.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText, priceText } from '@/lib/common/figures';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { EnhancedAipHistoryItemType, type WireRecurringBuyRecord } from '@/lib/trade/wireCopyBots';
import type { MessageKey } from '@/locales/en';
import { Text } from '@/ui/text/Text';
import { recurringDetailIds } from './testIds';

/**
 * Just these three types have a tag; a record of another type shows its amount alone.
 */
const { invest, overPriceLimit, balanceNotEnough } = EnhancedAipHistoryItemType;

/**
 * The amount takes the larger share of the width and may wrap, so a long number pushes its tag to
 * the next line instead of squeezing the price. The time has a fixed width, which keeps it aligned
 * between rows.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    columns: { flexDirection: 'row', alignItems: 'center', gap: 10, marginHorizontal: 16 },
    row: { paddingVertical: 14 },
    amount: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, rowGap: 2 },
    price: { flex: 0.6, textAlign: 'center' },
    time: { width: 90, textAlign: 'right' },
    text: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    name: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    tag: { paddingHorizontal: 4, borderWidth: 1, borderRadius: 3, fontSize: 10, lineHeight: 14, fontWeight: '600' },
  });

/**
 * The colour is stored as a key of the theme, not as a value, so that the tag follows a change of
 * theme.
 */
type Tag = readonly [text: MessageKey, color: 'increase' | 'primary'];

/** Labels of buys that weren't part of the plan, or that were skipped. */
const TAGS: Partial<Record<EnhancedAipHistoryItemType, Tag>> = {
  [invest]: ['enhance_aip_add_invest_buy_once_type', 'increase'],
  [overPriceLimit]: ['enhance_aip_history_type_over_price', 'primary'],
  [balanceNotEnough]: ['enhance_aip_history_type_balance', 'primary'],
};

/**
 * The amount is a node because a row puts a tag beside the number; price and time are plain text.
 */
interface ColumnsProps {
  isHead?: boolean;
  amount: ReactNode;
  price: string;
  time: string;
}

/**
 * The head differs from a row in its smaller text and in having no vertical padding; the column
 * widths are shared.
 */
function Columns({ isHead, amount, price, time }: ColumnsProps) {
  const styles = useStyle(createStyles);
  const text = isHead ? styles.name : styles.text;
  return (
    <View style={[styles.columns, !isHead && styles.row]}>
      <View style={styles.amount}>{amount}</View>
      <Text style={[text, styles.price]}>{price}</Text>
      <Text style={[text, styles.time]}>{time}</Text>
    </View>
  );
}

/**
 * The coins stand in the titles, which is why the rows show their numbers without a unit.
 */
export function BuysHeader({ base, quote }: { base: string; quote: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <Columns
      isHead
      amount={<Text style={styles.name}>{`${$st('trade_buy_amount')} (${base})`}</Text>}
      price={`${$st('grid_transaction_price')} (${quote})`}
      time={$st('list_header_time')}
    />
  );
}

/** Row of a buy, or of one that was skipped, with the reason. */
export const BuyRow = memo(function BuyRow({ buy, quote }: { buy: WireRecurringBuyRecord; quote: string }) {
  // Since the component is wrapped in memo, a new render of the list skips rows whose buy object
  // and quote are unchanged.
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const dates = useDateFormatter();
  const { type, amount, average_price, create_time, base } = buy;
  // Gives the amount and price their format. While the market is unknown, the price falls back to
  // the bare pair of coins.
  const market = useSymbol(base, quote);
  // An untagged type yields an empty list, so text and tone are both undefined and the tag isn't
  // rendered.
  const [text, tone] = TAGS[type] ?? [];
  // Used for the tag's text and its border alike. For the type invest it is the theme's increase
  // colour, for the two skipped kinds its primary one.
  const color = tone && theme[tone];
  return (
    <View testID={recurringDetailIds.buy(type)}>
      <Columns
        amount={
          <>
            <Text style={styles.text}>{amountText(amount, base, { unit: false, market })}</Text>
            {text && <Text style={[styles.tag, { color, borderColor: color }]}>{$st(text)}</Text>}
          </>
        }
        price={priceText(average_price, market ?? { base, quote })}
        time={dates.month_minute(Number(create_time))}
      />
    </View>
  );
});
