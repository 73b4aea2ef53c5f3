/*
 * Draws the two halves of a trade as cards: one that was carried out, with its figures, and one
 * for a sale still to come, with a text in their place. The first card takes its side, price, fee
 * and value from the order's `exchangeCustomOrder`, formats them in the quote coin and spreads
 * them over equal cells. The page's width decides the size of the titles and the room each value
 * is fitted into.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, priceText, withoutLastDecimals } from '@/lib/common/figures';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { PairedInfoTag } from '@/lib/trade/wireBotSettings';
import type { MessageKey } from '@/locales/en';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';
import { BadgeTitle } from '../card/BadgeTitle';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginTop: 12 },
    head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    pill: { height: 20, justifyContent: 'center', paddingHorizontal: 8, borderRadius: 6 },
    buy: { backgroundColor: theme.c_increase_1 },
    sell: { backgroundColor: theme.c_decrease_1 },
    waits: { backgroundColor: theme.c_6E727D_5C6068 },
    side: { fontSize: 11, lineHeight: 15, fontWeight: '700', color: '#FFFFFF' },
    time: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    cells: { flexDirection: 'row', gap: 12, marginTop: 10 },
    cell: { flex: 1 },
    atEnd: { alignItems: 'flex-end' },
    narrowTitle: { fontSize: 10 },
    value: { marginTop: 2, lineHeight: 18, fontWeight: '500', color: theme.accent },
    text: { marginTop: 8, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Page width in points. Narrower pages have smaller titles. */
const USUAL_WIDTH = 360;
/** Space around and between the cells, in points of the page's width. */
const AROUND = 80;

interface Props {
  order: SpotOrder;
  /**
   * Only the names of the pair are required. The rest of the record may be missing, so a caller
   * without the full market data can still draw the card.
   */
  pair: Pick<SymbolRecord, 'base' | 'baseDisplay' | 'quote'> & Partial<SymbolRecord>;
  /** Side that opens a position, for trades with contracts. The other side closes it. */
  opensWith?: 'buy' | 'sell';
}

/**
 * With `opensWith` set to "sell", a sell reads as opening and a buy as closing. Without it, the
 * side itself is named. A side that is undefined counts as closing in the first case and as a sale
 * in the second.
 */
function sideText(side: string | undefined, opensWith: Props['opensWith']): MessageKey {
  if (opensWith) return side === opensWith ? 'trade_future_operate_open' : 'trade_future_operate_stop';
  return side === 'buy' ? 'grid_transaction_buy' : 'grid_transaction_sell';
}

/** Card for one side of a trade: its price, its value, and its fee. */
export function TradeCard({ order, pair, opensWith }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const width = usePageWidth();
  const { side, avgDealPrice, feeInQuote, feeCoin, filled_value } = order.exchangeCustomOrder;
  // Some records stand for coins from a bot's start. They name no fee, since one fee was paid for all these coins
  // together.
  const isFeeTold = order.tag !== PairedInfoTag.VIRTUAL_OPEN && (feeCoin !== '' || feeInQuote !== 0);
  // The colour of the pill and the title of the fee follow the real side, even when the pill's
  // text speaks of opening or closing.
  const isBuy = side === 'buy';
  // A fee that isn't told is passed as `undefined` and not as 0, so that it isn't presented as a
  // trade without a fee. The titles serve as React keys below and have to differ from each other.
  const cells = [
    { title: $st('grid_transaction_price'), value: priceText(avgDealPrice, pair) },
    {
      title: $st(isBuy ? 'grid_transaction_buy_fee' : 'grid_transaction_sell_fee'),
      value: amountText(isFeeTold ? feeInQuote : undefined, pair.quote, { exact: true, unit: false }),
    },
    { title: $st('grid_transaction_value'), value: amountText(filled_value, pair.quote, { unit: false }) },
  ];
  // On a page 360 points wide, each of the 3 cells gives its value (360 - 80) / 3, about 93
  // points. At exactly 360 the titles keep their usual size; only narrower pages get the small
  // one. `short` offers the fitted text a version with fewer decimals. The time shown is that of
  // the last trade, or the order's own timestamp if there is none.
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={[styles.pill, isBuy ? styles.buy : styles.sell]}>
          <Text style={styles.side}>{$st(sideText(side, opensWith), { base: pair.baseDisplay })}</Text>
        </View>
        <Text style={styles.time}>{dates.year_minute(order.lastTradeTime ?? order.timestamp)}</Text>
      </View>
      <View style={styles.cells}>
        {cells.map(({ title, value }, position) => (
          <View key={title} style={[styles.cell, position === cells.length - 1 && styles.atEnd]}>
            <BadgeTitle title={title} badge={pair.quote} style={width < USUAL_WIDTH && styles.narrowTitle} />
            <AutoFitText
              room={(width - AROUND) / cells.length}
              maxFontSize={13}
              short={withoutLastDecimals(value)}
              style={styles.value}
            >
              {value}
            </AutoFitText>
          </View>
        ))}
      </View>
    </View>
  );
}

/** Stands in place of a sale that is still to come. */
export function ToBeSoldCard({ base, text }: { base: string; text: string }) {
  // Shares its styles with `TradeCard`, so both halves of a trade line up. The pill has a colour
  // of its own, because the sale hasn't happened yet.
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={[styles.pill, styles.waits]}>
          <Text style={styles.side}>{$st('grid_transaction_sell', { base })}</Text>
        </View>
      </View>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}
