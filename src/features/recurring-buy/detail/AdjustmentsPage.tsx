/*
 * Lists the changes made to one bot's settings, loaded page by page. The route gives the bot's id
 * and quote coin; useAdjustments reads the pages and is passed the news of that bot, and
 * adjustmentTexts turns a record into the title and value of its card. The same idOf identifies
 * records while loading and serves as the list's key, so both agree on what counts as one record.
 */
import { useCallback } from 'react';
import { map } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import { RecordCard } from '@/features/bots';
import { useTokenPages } from '@/lib/common/useTokenPages';
import type { AipAdjustment } from '@/lib/trade/api/singleKindOperations';
import { tokenPage } from '@/lib/trade/api/tokenPage';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { adjustmentTexts } from './adjustmentTexts';
import { recurringDetailIds } from './testIds';

/** The whole record serves as its id: several changes can have the same time. */
const idOf = (record: AipAdjustment) => JSON.stringify(record);

function useAdjustments(qv_order_id: string) {
  const api = useTradeAPI();
  // Kept stable with useCallback, so a render alone doesn't hand useTokenPages a new reader. It
  // changes with the API or the bot. A call without a token asks for the first page; later calls
  // pass the token on.
  const read = useCallback(
    (page_token?: string) =>
      api
        .queryEnhancedAipAdjustRecord({ qv_order_id, page_token })
        .pipe(map((page) => tokenPage(page, ({ results }) => results))),
    [api, qv_order_id],
  );
  // The news are those of the same bot id that the reader uses.
  return useTokenPages({ read, idOf, news: useNewsOfBot(qv_order_id) });
}

/** Page that lists changes of a recurring buy's settings since its start, the latest first. */
export default function AdjustmentsPage() {
  const $st = useStr();
  // The empty defaults keep the types plain strings if the route lacks a parameter.
  const { orderId = '', quote = '' } = useRouteParams<'EnhancedAipAdjustParamsList'>();
  return (
    <TitledPage title={$st('order_detail_update_history')}>
      <CommonRefreshList
        {...useAdjustments(orderId)}
        keyExtractor={idOf}
        renderItem={({ item }) => {
          // The quote coin comes from the route and is passed in so that the texts can name
          // amounts in it.
          const [title, value] = adjustmentTexts(item, quote, $st);
          return (
            <RecordCard
              testID={recurringDetailIds.adjustment}
              time={Number(item.create_time)}
              title={title}
              value={value}
            />
          );
        }}
        ItemSeparatorComponent={null}
      />
    </TitledPage>
  );
}
