import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { BadgeTitle } from '@/features/bots';
import { amountText, priceText } from '@/lib/common/figures';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { RebalanceRecord } from '@/lib/trade/api/rebalanceOperations';
import { SRRecordType } from '@/lib/trade/wireBotSettings';
import type { MessageKey } from '@/locales/en';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';
import { rebalanceDetailIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginTop: 12, marginHorizontal: 12, padding: 14, gap: 12, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    title: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    trades: { gap: 6 },
    cells: { flexDirection: 'row', gap: 12 },
    titled: { marginTop: 4 },
    cell: { flex: 1 },
    atEnd: { alignItems: 'flex-end' },
    value: { marginTop: 2, lineHeight: 20, fontWeight: '500', color: theme.accent },
  });

const { adjustInvestmentIn, adjustInvestmentOut, updatePortfolio, allocateOut, allocateOutAdmin } = SRRecordType;

/** Titles and texts of records that aren't a plain rebalancing. */
const HEADS: Partial<Record<SRRecordType, { title: MessageKey; text?: MessageKey }>> = {
  [adjustInvestmentIn]: { title: 'fsa_order_operation_add_position' },
  [adjustInvestmentOut]: { title: 'fsa_order_operation_reduce_position', text: 'sr_reduce_position_record_des' },
  [updatePortfolio]: { title: 'sr_order_coins_change' },
  [allocateOut]: { title: 'sr_allocate_small_balance', text: 'sr_allocate_records_desc' },
  [allocateOutAdmin]: { title: 'sr_allocate_admin_small_balance', text: 'sr_allocate_admin_records_desc' },
};

function Head({ item, quote }: { item: RebalanceRecord; quote: string }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const dates = useDateFormatter();
  const $st = useStr();
  const { type, adjustInvestmentAmount: moved } = item;
  const { title, text } = HEADS[type] ?? {};
  const tint = type === adjustInvestmentIn && { color: theme.increase };
  return (
    <>
      <View style={styles.head}>
        {title && (
          <Text style={[styles.title, tint]}>
            {$st(title)}
            {moved !== undefined && ` ${amountText(moved, quote)}`}
          </Text>
        )}
        <Text style={styles.small}>{dates.year_second(Number(item.timestamp))}</Text>
      </View>
      {text && <Text style={styles.small}>{$st(text)}</Text>}
    </>
  );
}

/** Space around and between the cells, in points of the page's width. */
const AROUND = 76;
const MOST_CELLS = 3;

/** Decimals of a price whose coin isn't traded any more. */
const USUAL_PLACES = 6;

type Trade = RebalanceRecord['detail'][number];

const SIDES: Record<Trade['side'], { operation: MessageKey; priceTitle?: MessageKey }> = {
  buy: { operation: 'grid_transaction_buy', priceTitle: 'smart_trade_buy_base_avg_price' },
  sell: { operation: 'grid_transaction_sell', priceTitle: 'smart_trade_average_selling_price' },
  [allocateOut]: { operation: 'sr_allocate' },
};

interface TradeProps {
  trade: Trade;
  quote: string;
  /** The first trade of its side. It shows the titles of the columns for the trades below. */
  isFirst: boolean;
}

/** Row of a coin that the bot bought or sold, with its average price, or of a coin that it returned. */
function TradeCells({ trade, quote, isFirst }: TradeProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { base, baseDisplay, side, amount, averagePrice } = trade;
  const symbol = useSymbol(base, quote);
  const precision = symbol?.precision ?? USUAL_PLACES;
  const { operation, priceTitle } = SIDES[side] ?? SIDES.sell;
  const price = priceTitle && {
    title: $st(priceTitle),
    badge: quote,
    value: priceText(averagePrice, { base, quote, precision }),
  };
  // A returned amount is smaller than what the market trades: the market's decimals would cut it.
  const market = price ? symbol : undefined;
  const cells = [
    { title: $st('sr_operation'), value: $st(operation, { base: baseDisplay }) },
    { title: $st('trade_quantity'), value: amountText(amount, baseDisplay, { unit: false, market }) },
    ...(price ? [price] : []),
  ];
  const room = (usePageWidth() - AROUND) / MOST_CELLS;
  return (
    <View style={[styles.cells, isFirst && styles.titled]}>
      {cells.map(({ value, ...title }, position) => (
        <View key={title.title} style={[styles.cell, position === cells.length - 1 && styles.atEnd]}>
          {isFirst && <BadgeTitle {...title} />}
          <AutoFitText room={room} maxFontSize={14} style={styles.value}>
            {value}
          </AutoFitText>
        </View>
      ))}
    </View>
  );
}

interface Props {
  item: RebalanceRecord;
  quote: string;
}

/** Card of something that the bot did, with its trades. */
export const SROrderRecordItem = memo(function SROrderRecordItem({ item, quote }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Coins that go back to the owner are returned, not sold, whatever side the record names.
  const isReturn = item.type === allocateOut || item.type === allocateOutAdmin;
  const trades = isReturn ? item.detail.map((trade) => ({ ...trade, side: allocateOut })) : item.detail;
  return (
    <View testID={rebalanceDetailIds.record(item.type)} style={styles.card}>
      <Head item={item} quote={quote} />
      {item.noRecord && item.type !== adjustInvestmentIn && !HEADS[item.type]?.text && (
        <Text style={styles.small}>{$st('sr_record_item_none')}</Text>
      )}
      {trades.length > 0 && (
        <View style={styles.trades}>
          {trades.map((trade, position) => (
            <TradeCells
              // biome-ignore lint/suspicious/noArrayIndexKey: a coin can be sold twice in one turn
              key={position}
              trade={trade}
              quote={quote}
              isFirst={trade.side !== trades[position - 1]?.side}
            />
          ))}
        </View>
      )}
    </View>
  );
});
