/*
 * Lists dual investments page by page, each as a card that opens its order. The route's activity
 * type picks one of two sources, the trial fund's records or the user's own, and the same flag
 * sets the title and the text for an empty list. useHistory turns the service's replies into the
 * pages that useTokenPages takes, and useRows decides from the state of each order which lines its
 * card shows.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { interval, map } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { usePageFocused } from '@/core/PageFocusManager';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { DCMV2 } from '@/lib/earn/dualCalls';
import {
  dualOrderConvertInfo,
  dualOrderInvestInfo,
  isCalledOff,
  isProfitLost,
  isTrialOrder,
} from '@/lib/earn/dualFigures';
import { DCMActivityType, type WireDualOrder } from '@/lib/earn/wireDual';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { DualOrderHeaderView } from '../orders/OrderHead';
import { useIndexMarket } from '../parts/useIndexMarket';
import type {} from '../routes';
import { dualIds } from '../testIds';

/**
 * Limit sent with each request. The end of the list is told by has_more, not by a page shorter
 * than this.
 */
const PAGE = 20;
/** Reads investments of the trial fund again: they are listed while they still run, so they change. */
const TRIAL_CHANGES = interval(30_000);

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      marginTop: 12,
      marginHorizontal: 12,
      padding: 16,
      gap: 12,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    row: { marginTop: 0, paddingVertical: 3 },
    name: { color: theme.accentSub },
  });

/**
 * Serves both the paging and the list's row keys, so the two agree on what counts as the same
 * order.
 */
const idOf = ({ client_dual_id }: WireDualOrder): string => client_dual_id;

/**
 * Supplies the pages of one of the two lists. The first page is asked for with an empty token. A
 * next_token is handed on only while has_more is true, so one that comes with the last page is
 * dropped and paging ends there.
 */
function useHistory(isTrial: boolean) {
  // Another user has other investments, so the list is read again.
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const isActive = usePageFocused();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the list belongs to the user
  const read = useCallback(
    (page_token = '') =>
      (isTrial ? DCMV2.queryActivityRecordsHistory : DCMV2.queryInvestRecordsV2History)({
        limit: PAGE,
        page_token,
      }).pipe(
        map(({ records, has_more, next_token }) => ({
          items: records,
          nextPageToken: has_more ? next_token : undefined,
        })),
      ),
    [isTrial, userId],
  );
  // Only the trial list gets repeated news, and only while the page is focused. The interval first
  // fires after a full 30 seconds.
  return useTokenPages({ read, idOf, news: isTrial && isActive ? TRIAL_CHANGES : undefined });
}

/**
 * The name doubles as the React key within a card, so two rows of one card must not share a name.
 */
type Row = readonly [name: string, value: string];

/**
 * Name of the amount that came back. An investment of the trial fund brings its profit alone, and only if the user
 * collected it in time.
 */
function nameOfOutcome(order: WireDualOrder): MessageKey {
  if (!isTrialOrder(order)) return 'dual_came_back';
  return isProfitLost(order) ? 'dual_trial_not_collected' : 'dual_trial_profit';
}

/** What came back from an investment, and when it ends or has ended. */
function useRows(order: WireDualOrder): readonly Row[] {
  const $st = useStr();
  const dates = useDateFormatter();
  // Called before the early returns, since hooks must run in the same order on each render, though
  // only the price row uses the result.
  const market = useIndexMarket(order);
  const exact = { exact: true } as const;
  const back = (amount: string, coin: string): Row => [$st(nameOfOutcome(order)), amountText(amount, coin, exact)];
  // For an order that was called off, the invested amount itself is what came back. A trial order
  // brings no more than its profit, so it gets no rows and its card shows just the header.
  if (isCalledOff(order)) {
    const { value, coin } = dualOrderInvestInfo(order);
    return isTrialOrder(order) ? [] : [back(value, coin)];
  }
  // Without convert info there is no outcome to show, and the card has the date alone. With it
  // there are three rows: the amount, the price at the end and the date. The date is expire_time
  // in both cases; only its name differs.
  const info = dualOrderConvertInfo(order);
  const end: Row = [$st(info ? 'dual_ended' : 'dual_last_day'), dates.year_minute(order.expire_time)];
  if (!info) return [end];
  const price = priceWithCoin(order.delivery_price, order.currency, market);
  return [back(info.count, info.coin), [$st('dual_ended_at', { base: order.base }), price], end];
}

function HistoryCard({ order }: { order: WireDualOrder }) {
  const styles = useStyle(createStyles);
  const rows = useRows(order);
  const { base, client_dual_id } = order;
  return (
    <TouchableOpacity
      testID={dualIds.order(client_dual_id)}
      style={styles.card}
      onPress={() => navigate('DualOrder', { base, client_dual_id })}
    >
      <DualOrderHeaderView order={order} />
      <View>
        {rows.map(([name, text]) => (
          <LeftRightTextRow
            key={name}
            leftText={name}
            rightText={text}
            leftTextStyle={styles.name}
            style={styles.row}
          />
        ))}
      </View>
    </TouchableOpacity>
  );
}

/** Investments that have ended, or all that the trial fund has paid for. */
export default function HistoryPage() {
  const $st = useStr();
  // Any other activity type gives the user's own history.
  const isTrial = useRouteParams<'DualHistoryOrderPage'>().activity_type === DCMActivityType.user_adv;
  const pages = useHistory(isTrial);
  return (
    <TitledPage title={$st(isTrial ? 'dual_trial_orders' : 'dual_history')}>
      <CommonRefreshList
        {...pages}
        keyExtractor={idOf}
        ItemSeparatorComponent={null}
        footerEmptyDataText={$st(isTrial ? 'dual_v2_no_order_adv' : 'dual_v2_no_order')}
        renderItem={({ item }) => <HistoryCard order={item} />}
      />
    </TitledPage>
  );
}
