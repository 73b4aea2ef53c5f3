import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { OrderBookLevel, OrderBookRecord } from '@/lib/quotation/orderBook';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { Text } from '@/ui/text/Text';
import { chartIds } from '../testIds';
import { OrderbookView } from './OrderbookView';
import type { TickSizeInfo } from './useTickSize';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    book: { flex: 1 },
    ratio: {
      height: 21,
      marginHorizontal: 12,
      marginTop: 10,
      flexDirection: 'row',
      borderRadius: 4,
      overflow: 'hidden',
    },
    share: { justifyContent: 'center', minWidth: 42 },
    bids: { backgroundColor: theme.increase },
    asks: { backgroundColor: theme.decrease, alignItems: 'flex-end' },
    percent: { paddingHorizontal: 8, fontSize: 11, fontWeight: '700', color: theme.isLight ? '#FFFFFF' : theme.bg },
  });

/** Money that one side of the book offers. A side with a single price counts as 0, since that says nothing. */
const moneyIn = (levels: readonly OrderBookLevel[]): number =>
  levels.length > 1 ? (levels.at(-1)?.accVolume ?? 0) : 0;

/** Share of the buyers in all the money in the book, as a whole percentage. */
export function buyShare({ bids, asks }: Pick<OrderBookRecord, 'bids' | 'asks'>): number {
  const [buying, selling] = [moneyIn(bids), moneyIn(asks)];
  return buying + selling > 0 ? Math.floor((100 * buying) / (buying + selling)) : 50;
}

const STYLES = { enableIndex: true, enableTitle: true };

interface Props {
  symbol: SymbolRecord;
  /** The order book; nothing until the first one has come. */
  orderBook: OrderBookRecord | undefined;
  tickSizeInfo: Pick<TickSizeInfo, 'precision'>;
}

/** Order book, with the share of buyers and sellers above it. */
export default function SymbolOrderBookView({ symbol, orderBook, tickSizeInfo }: Props) {
  const styles = useStyle(createStyles);
  if (!orderBook || orderBook.bids.length + orderBook.asks.length === 0) return <MarketsPending height={300} />;
  const buying = buyShare(orderBook);
  return (
    <View style={styles.book} testID={chartIds.book}>
      <View style={styles.ratio}>
        <View style={[styles.share, styles.bids, { flex: buying }]}>
          <Text style={styles.percent}>{buying}%</Text>
        </View>
        <View style={[styles.share, styles.asks, { flex: 100 - buying }]}>
          <Text style={styles.percent}>{100 - buying}%</Text>
        </View>
      </View>
      <OrderbookView symbol={symbol} orderBook={orderBook} tickSizeInfo={tickSizeInfo} stylesProps={STYLES} />
    </View>
  );
}
