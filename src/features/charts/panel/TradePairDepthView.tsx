/*
 * Turns an order book into depth data once and shows it three ways: the best bid and ask, the
 * spread in percent, and the curves of `DepthLineChart`. The same number of decimals goes to the
 * prices above the chart and to those below it.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import type { OrderBookRecord } from '@/lib/quotation/orderBook';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { Text } from '@/ui/text/Text';
import { chartIds } from '../testIds';
import { DepthLineChart } from './DepthLineChart';
import { depthOf } from './depth';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    depth: { height: 300, paddingTop: 12 },
    best: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
    price: { fontSize: 13, fontWeight: '700' },
    bid: { color: theme.increase },
    ask: { color: theme.decrease },
    small: { fontSize: 11, textAlign: 'center', color: theme.accentSub },
  });

interface Props {
  symbol: SymbolRecord;
  orderBook: OrderBookRecord | undefined;
}

/** The order book as a chart, with the spread between its best prices. */
export function TradePairDepthView({ symbol, orderBook }: Props) {
  const styles = useStyle(createStyles);
  // The placeholder is as high as the view itself, so the layout keeps its height when the book
  // arrives. A book that is there but empty passes this check.
  if (!orderBook) return <MarketsPending height={300} />;
  // `depthOf` reverses the bids, so the best bid is the last entry, while the best ask is the
  // first.
  const depth = depthOf(orderBook);
  // A precision of 0 is kept; 4 stands in just for a missing one.
  const decimals = symbol.precision ?? 4;
  const price = (value: number | undefined) => priceText(value, { precision: decimals });
  return (
    <View style={styles.depth} testID={chartIds.depth}>
      <View style={styles.best}>
        <Text style={[styles.price, styles.bid]}>{price(depth.bids.at(-1)?.x)}</Text>
        <Text style={[styles.price, styles.ask]}>{price(depth.asks[0]?.x)}</Text>
      </View>
      <Text testID={chartIds.spread} style={styles.small}>
        {depth.spread}
      </Text>
      <DepthLineChart depth={depth} decimals={decimals} />
    </View>
  );
}
