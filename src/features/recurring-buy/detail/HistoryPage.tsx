/*
 * Lists the buys of a recurring buy. The bot and coin come from the shared context, `useBuys`
 * loads pages of records and takes in live news, and the list draws a row for each record. Above
 * the rows stand the column titles and, for a stopped bot of the user's own, the close summary.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import { useFromCopyTrade } from '@/features/bots';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { CopyBotApi } from '@/lib/trade/api/CopyBotApi';
import type { WireRecurringBuyRecord } from '@/lib/trade/wireCopyBots';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { Text } from '@/ui/text/Text';
import { BuyRow, BuysHeader } from './BuyRow';
import { CloseSummary } from './CloseSummary';
import { useRecurringDetail } from './recurringDetail';

const styles = StyleSheet.create({
  head: { paddingTop: 12 },
  title: { marginTop: 20, marginBottom: 12, marginHorizontal: 16, fontSize: 14, fontWeight: '700' },
});

/**
 * The time alone could be the same for two records of different types, so the type is part of the
 * id. The same function gives the paging its ids and the list its keys, which keeps both in
 * agreement on what counts as one record.
 */
const idOf = ({ create_time, type }: WireRecurringBuyRecord) => `${create_time} ${type}`;

/** Reads the bot's buys, the newest first. A new buy joins the list while the page is open. */
function useBuys(orderId: string) {
  // Keeps its identity until the order id changes, so a render alone doesn't hand the paging a new
  // reader. The first call has no token.
  const read = useCallback((token?: string) => CopyBotApi.queryEnhancedAipHistory(orderId, token), [orderId]);
  const news = useNewsOfBot(orderId);
  return useTokenPages({ read, idOf, news });
}

export function HistoryPage() {
  const $st = useStr();
  const { bot, coin } = useRecurringDetail();
  const buys = useBuys(bot.id);
  // True when the page was opened from copy trading. The close summary is then left out, even for
  // a stopped bot.
  const isOfOthers = useFromCopyTrade();
  // The whole header waits for the first records, so neither the summary nor the column titles
  // stand above an empty list. The title for the buys comes with the summary, since it is there to
  // part the two.
  return (
    <CommonRefreshList
      {...buys}
      keyExtractor={idOf}
      renderItem={({ item }) => <BuyRow buy={item} quote={bot.quote} />}
      ListHeaderComponent={
        buys.list.length > 0 ? (
          <View style={styles.head}>
            {!bot.isRunning && !isOfOthers && (
              <>
                <CloseSummary bot={bot} coin={coin} />
                <Text style={styles.title}>{$st('copy_enhance_aip_my_bot_times')}</Text>
              </>
            )}
            <BuysHeader base={coin.baseDisplay} quote={bot.quote} />
          </View>
        ) : undefined
      }
    />
  );
}
