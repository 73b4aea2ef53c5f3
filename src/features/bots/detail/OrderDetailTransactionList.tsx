/*
 * Lists the orders of one bot in pages, below a header that the caller provides. `useOrdersOfBot`
 * turns the numbered pages of the trade API into the token pages that `useTokenPages` reads, and
 * adds the news about the bot. Its result goes straight into the list as props, and each order
 * becomes a row with time, average price and filled amount.
 */
import { type ReactElement, useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { map } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, priceText } from '@/lib/common/figures';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';

/**
 * Orders asked for at once. The end of the list is also recognized by it, so the request and the
 * comparison must use the same number.
 */
const PAGE = 50;

/**
 * The column heads and the rows share the flex values 46, 27 and 27, which keeps the heads above
 * their columns.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { marginTop: 20, marginHorizontal: 16, fontSize: 14, fontWeight: '700', color: theme.accent },
    row: { flexDirection: 'row', alignItems: 'center', gap: 8, marginHorizontal: 16, paddingVertical: 14 },
    head: { paddingBottom: 8, paddingTop: 12 },
    name: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    text: { fontSize: 12, lineHeight: 18, color: theme.accent },
    time: { flex: 46 },
    price: { flex: 27 },
    quantity: { flex: 27, textAlign: 'right' },
  });

/**
 * Serves both the paging and the list's keys, so the two agree on which order is which.
 */
const idOf = ({ id }: SpotOrder) => id;

/** The orders that a bot has placed so far, newest first; a new one joins them while they are shown. */
function useOrdersOfBot(orderId: string) {
  const api = useTradeAPI();
  // The function stays the same until the API or the bot changes, so that drawing again doesn't by
  // itself hand `useTokenPages` a new reader.
  const read = useCallback(
    (token = '0') => {
      // Tokens are page numbers written as text, and the first page is 0. A full page of 50 orders
      // on page 0 gives the token "1", and 49 orders give none, which ends the list. If the total
      // is exactly 50, one more read finds an empty page and ends it there.
      const page = Number(token);
      return api
        .queryAIPOrTWAPCustomOrdersOnce(orderId, page, PAGE)
        .pipe(map((items) => ({ items, nextPageToken: items.length < PAGE ? undefined : String(page + 1) })));
    },
    [api, orderId],
  );
  const news = useNewsOfBot(orderId);
  return useTokenPages({ read, idOf, news });
}

function OrderRow({ order, bot }: { order: SpotOrder; bot: BotOrder }) {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  // May be absent, in which case the price is formatted with the bot itself in place of the
  // market.
  const market = useSymbol(bot.base, bot.quote);
  const { avgDealPrice, filled_amount } = order.exchangeCustomOrder;
  return (
    <View testID={botIds.order} style={styles.row}>
      <Text style={[styles.text, styles.time]}>{dates.year_second(order.timestamp)}</Text>
      <Text style={[styles.text, styles.price]}>{priceText(avgDealPrice, market ?? bot)}</Text>
      <Text style={[styles.text, styles.quantity]}>
        {amountText(filled_amount, bot.baseDisplay, { unit: false, market })}
      </Text>
    </View>
  );
}

interface Props {
  bot: BotOrder;
  /** Content above the list, which scrolls with it. */
  header: ReactElement;
}

/** All orders of a bot, below a header with its state and results. */
export function OrderDetailTransactionList({ bot, header }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const orders = useOrdersOfBot(bot.id);
  // The heads of the columns appear only when there is at least one order. They name the units, so
  // the amounts in the rows go without theirs.
  return (
    <CommonRefreshList
      {...orders}
      keyExtractor={idOf}
      renderItem={({ item }) => <OrderRow order={item} bot={bot} />}
      ListHeaderComponent={
        <View>
          {header}
          <Text style={styles.title}>{$st('grid_transaction_detail_title')}</Text>
          {orders.list.length > 0 && (
            <View style={[styles.row, styles.head]}>
              <Text style={[styles.name, styles.time]}>{$st('list_header_time')}</Text>
              <Text style={[styles.name, styles.price]}>{`${$st('grid_transaction_price')} (${bot.quote})`}</Text>
              <Text style={[styles.name, styles.quantity]}>
                {`${$st('grid_detail_quantity')} (${bot.baseDisplay})`}
              </Text>
            </View>
          )}
        </View>
      }
    />
  );
}
