/*
 * Shows the deeds of one bot as a list that is read page by page. The route names the bot, the
 * read callback turns a page token into a request for it, and useTokenPages feeds the result to
 * the list, which draws a DeedRow for each item.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { DeedRow } from '../bot/DeedRow';

const styles = StyleSheet.create({ row: { paddingHorizontal: 16, paddingBottom: 12 } });

/**
 * Serves both the paging and the list's row keys, so the two agree on which posts are the same.
 */
const idOf = ({ feed_id }: WireFeedPost): string => feed_id;

/** Page that lists all that users did with a bot and its copies. */
export default function BotFeedListPage() {
  const $st = useStr();
  const { qv_order_id = '', qv_order_type = ExchangeOrderType.gridV4 } = useRouteParams<'BotFeedListPage'>();
  // Stays the same function between renders until the bot's id or type changes, so a mere render
  // doesn't hand useTokenPages a new reader.
  const read = useCallback(
    (token?: string) => feedCalls.queryOrderFeedListByOrderId({ qv_order_id, qv_order_type }, false, token),
    [qv_order_id, qv_order_type],
  );
  return (
    <TitledPage title={$st('feed_latest')}>
      <CommonRefreshList
        {...useTokenPages({ read, idOf })}
        keyExtractor={idOf}
        footerEmptyDataText={$st('feed_latest_none')}
        renderItem={({ item }) => (
          <View style={styles.row}>
            <DeedRow deed={item} />
          </View>
        )}
      />
    </TitledPage>
  );
}
