import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useTranslators } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { OrderCardItem } from '@/features/bots';
import { groupDigits } from '@/lib/common/NumberFormatter';
import type { RebalanceRecord } from '@/lib/trade/api/rebalanceOperations';
import { SRRecordType } from '@/lib/trade/wireBotSettings';
import type { MessageKey } from '@/locales/en';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { Text } from '@/ui/text/Text';
import { rebalanceDetailIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginTop: 12, marginHorizontal: 12, padding: 14, gap: 12, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    title: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    cells: { flexDirection: 'row', gap: 12 },
  });

const { rebalance, adjustInvestmentIn, adjustInvestmentOut, updatePortfolio, allocateOut, allocateOutAdmin } =
  SRRecordType;

/** What each type of record is called, and what is said of it. */
const HEADS: Partial<Record<SRRecordType, { title?: MessageKey; text?: MessageKey }>> = {
  [rebalance]: {},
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
  const { $st, $num } = useTranslators();
  const { title, text } = HEADS[item.type] ?? {};
  const { type, adjustInvestmentAmount: moved } = item;
  const tint = type === adjustInvestmentIn && { color: theme.increase };
  return (
    <>
      <View style={styles.head}>
        {title && (
          <Text style={[styles.title, tint]}>
            {$st(title)}
            {moved !== undefined && ` ${$num(moved, { coin: quote })} ${quote}`}
          </Text>
        )}
        <Text style={styles.small}>{dates.year_second(Number(item.timestamp))}</Text>
      </View>
      {text && <Text style={styles.small}>{$st(text)}</Text>}
    </>
  );
}

type Trade = RebalanceRecord['detail'][number];

/** A coin that the bot bought or sold and its average price, or one that it gave back. */
function TradeCells({ trade, quote }: { trade: Trade; quote: string }) {
  const styles = useStyle(createStyles);
  const { $st, $num, locale } = useTranslators();
  const { base, baseDisplay, side, amount, averagePrice } = trade;
  const isGiven = side === allocateOut;
  const isBuy = side === 'buy';
  const operation = isGiven ? 'sr_allocate' : isBuy ? 'grid_transaction_buy' : 'grid_transaction_sell';
  return (
    <View style={styles.cells}>
      <OrderCardItem isRunning title={$st('sr_operation')} value={$st(operation, { base: baseDisplay })} />
      <OrderCardItem isRunning title={$st('trade_quantity')} badge={baseDisplay} value={$num(amount)} atEnd={isGiven} />
      {!isGiven && (
        <OrderCardItem
          isRunning
          title={$st(isBuy ? 'smart_trade_buy_base_avg_price' : 'smart_trade_average_selling_price')}
          badge={quote}
          value={groupDigits(NumberUtils.toPriceBySymbol(averagePrice, { base, quote }), locale)}
          atEnd
        />
      )}
    </View>
  );
}

interface Props {
  item: RebalanceRecord;
  quote: string;
}

/** Something that the bot did, with its trades. */
export const SROrderRecordItem = memo(function SROrderRecordItem({ item, quote }: Props) {
  const styles = useStyle(createStyles);
  const { $st } = useTranslators();
  return (
    <View testID={rebalanceDetailIds.record(item.type)} style={styles.card}>
      <Head item={item} quote={quote} />
      {item.noRecord && item.type !== adjustInvestmentIn && (
        <Text style={styles.small}>{$st('sr_record_item_none')}</Text>
      )}
      {item.detail.map((trade, position) => (
        // A coin can be sold twice in one turn.
        // biome-ignore lint/suspicious/noArrayIndexKey: what a record tells doesn't change
        <TradeCells key={position} trade={trade} quote={quote} />
      ))}
    </View>
  );
});
