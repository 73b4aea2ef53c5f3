/*
 * Lists the single staking payments of one day, opened from a row of the rewards tab. The route
 * gives the day, the order id and the coin's name; the reader asks for that day's payments, and
 * news of the bot goes into the same paging. Each row shows the hour and minute, as the day is
 * already in the title.
 */
import { useCallback } from 'react';
import { AppConstants } from '@/core/constants/AppConstants';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { CopyBotApi, type StakingProfit } from '@/lib/trade/api/CopyBotApi';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { InterestHeader, InterestRow } from './InterestRow';

/**
 * Payments are told apart by their time. `String` gives the paging and the list keys the same kind
 * of value, whatever type the server sends.
 */
const idOf = ({ timestamp }: StakingProfit) => String(timestamp);

/** Page that lists all staking rewards of one day. */
export default function InterestDayPage() {
  const $st = useStr();
  const dates = useDateFormatter();
  // Route parameters can be missing, so the first two get defaults that fit the request. The coin
  // has none: each row then falls back to the name in its own record.
  const { timestamp = 0, qv_order_id = '', coin } = useRouteParams<'EnhancedAipStakingDetailPage'>();
  // Takes no page token, unlike the readers of the other lists: each call asks for the same whole
  // day. It changes with the order or the day, the two values that the request depends on.
  const read = useCallback(
    () =>
      CopyBotApi.queryEnhancedAipDailyProfitDetail({
        qv_order_id,
        day_ts: timestamp,
        tz_offset: AppConstants.tzOffset,
      }),
    [qv_order_id, timestamp],
  );
  // News of the bot reaches the list here too, so a payment can come in while the page is open.
  const payments = useTokenPages({ read, idOf, news: useNewsOfBot(qv_order_id) });
  return (
    <TitledPage title={$st('enhanced_aip_staking_detail_title', { day: dates.month_day(timestamp) })}>
      <CommonRefreshList
        {...payments}
        keyExtractor={idOf}
        renderItem={({ item }) => (
          <InterestRow item={item} coin={coin ?? item.coin} time={dates.hour_minute(Number(item.timestamp))} />
        )}
        ListHeaderComponent={payments.list.length > 0 ? <InterestHeader time="list_header_time" /> : undefined}
      />
    </TitledPage>
  );
}
