/*
 * Shows one day of a grid's report: the day's figures on top, and below them the pairs of trades,
 * loaded page by page. The route names the grid and the day, and `read` binds both, so that
 * `useTokenPages` has just the page token to pass. Each pair carries the record of its day, so the
 * head is taken from the first pair and needs no request of its own.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { OrderCardItem, UnfoldingRow } from '@/features/bots';
import { amountText, percentText, priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { copyTradeReads, type GridPair } from '@/lib/trade/api/copyTradeReads';
import type { WireGridProfit } from '@/lib/trade/wireCopyTrade';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { useGridReport } from '../report/useGridDays';
import { copyIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { margin: 12, padding: 16, flexDirection: 'row', gap: 12, borderRadius: 16, backgroundColor: theme.card },
    figure: { flex: 1, gap: 2 },
    title: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    value: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    figures: { marginTop: 12, flexDirection: 'row', gap: 12 },
    profit: { fontSize: 14, lineHeight: 20, fontWeight: '500' },
  });

/**
 * Without `color` the value keeps the accent colour of its style.
 */
function Figure({ title, value, color }: { title: string; value: string; color?: string }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.figure}>
      <Text style={styles.title}>{title}</Text>
      <Text style={[styles.value, color !== undefined && { color }]}>{value}</Text>
    </View>
  );
}

/**
 * Serves a day and a single pair alike, as both have a profit and a coin. The sign matters beyond
 * the display, because `PairRow` reads a gain from it.
 */
const profitOf = ({ profit, coin }: WireGridProfit): string => amountText(profit, coin, { sign: true });

function Day({ day }: { day: WireGridProfit }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  const { api, count } = day;
  // `api` is a fraction, so 0.08 is shown as 8 percent, and a missing one skips the calculation. A
  // count of 0 is a known figure and reads "0"; only a missing count is shown as unknown.
  return (
    <View testID={copyIds.dayFigures} style={styles.head}>
      <Figure title={$st('copy_day_profit')} value={profitOf(day)} color={colorOf(profitOf(day))} />
      <Figure
        title={$st('copy_day_yearly')}
        value={percentText(api === undefined ? undefined : new SafeDecimal(api).mul(100))}
      />
      <Figure title={$st('copy_day_trades')} value={count === undefined ? UNKNOWN_FIGURE : String(count)} />
    </View>
  );
}

/** Row with the profit of a buy and its sale. A press shows both prices and the fees. */
function PairRow({ pair, isLast }: { pair: GridPair; isLast: boolean }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  // Each row keeps its own state, so several pairs can be unfolded at the same time.
  const [isExpanded, setExpanded] = useState(false);
  // A text that starts with "+" makes the row a gain. Anything else, such as a loss or an unknown
  // profit, doesn't.
  const profit = profitOf(pair);
  const price = (value: GridPair['buy_price']) => priceText(value, { exact: true });
  // Shown in this order, and the last one, place 2, is set at the end of the row. The titles serve
  // as keys, so they must differ from each other.
  const figures = [
    [$st('trade_buy_price'), price(pair.buy_price)],
    [$st('trade_sell_price'), price(pair.sell_price)],
    [$st('copy_pair_fee'), amountText(pair.fee_in_quote, pair.coin, { unit: false })],
  ] as const;
  return (
    <UnfoldingRow
      testID={copyIds.pair}
      time={Number(pair.timestamp)}
      result={<Text style={[styles.profit, { color: colorOf(profit) }]}>{profit}</Text>}
      isGain={profit.startsWith('+')}
      onToggle={() => setExpanded(!isExpanded)}
      {...{ isExpanded, isLast }}
    >
      <View style={styles.figures}>
        {figures.map(([title, value], place) => (
          <OrderCardItem key={title} title={title} value={value} isRunning atEnd={place === figures.length - 1} />
        ))}
      </View>
    </UnfoldingRow>
  );
}

/**
 * Used for the paging and for the list's keys, so an id must not occur twice within a day.
 */
const idOf = ({ id }: GridPair): string => id;

/** Page of one day of a grid, with all pairs of trades that it finished. */
export default function GridDayPage() {
  const dates = useDateFormatter();
  const { timestamp = 0 } = useRouteParams<'GridV4BotReportDayDetailPage'>();
  // Reads the same route params as the line above, with defaults for a missing source or type.
  const { source, qv_order_id, qv_order_type } = useGridReport();
  // Stays the same function until the grid or the day changes. The time zone offset is the one
  // that `useReadGridDays` sends, so a day picked from the list is asked for under the same
  // offset.
  const read = useCallback(
    (token?: string) =>
      copyTradeReads.queryGridDay(
        source,
        { qv_order_id, qv_order_type, tz_offset: AppConstants.tzOffset },
        timestamp,
        token,
      ),
    [source, qv_order_id, qv_order_type, timestamp],
  );
  const pairs = useTokenPages({ read, idOf, news: useNewsOfBot(qv_order_id) });
  // Undefined as long as the list is empty, and then the page has no head.
  const [first] = pairs.list;
  // The last row is found by identity in the pairs loaded so far, so the mark moves on when a
  // further page arrives.
  return (
    <TitledPage title={dates.year_day(timestamp)}>
      <CommonRefreshList
        {...pairs}
        keyExtractor={idOf}
        ItemSeparatorComponent={null}
        ListHeaderComponent={first && <Day day={first.day} />}
        renderItem={({ item }) => <PairRow pair={item} isLast={item === pairs.list.at(-1)} />}
      />
    </TitledPage>
  );
}
