/*
 * Asks the user to write about their copies of one bot, and leads them to the page for it.
 * `WaitingCard` reads the waiting deeds through `useOrderFeedWaitList`, draws nothing while there
 * are none, and otherwise picks its title from the first deed and the number of deeds. One waiting
 * deed opens the publish page directly through `tellAbout`; several open a list page instead. The
 * read is handed the shared `written` stream as its news, the one `useCommentDraft` fires after a
 * sent comment.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import type { BotId } from '@/lib/trade/api/copyTradeReads';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { WireWaitingDeed } from '@/lib/trade/wireFeed';
import { PButton } from '@/ui/buttons/PButton';
import { Text } from '@/ui/text/Text';
import { written } from '../posts/ownChanges';
import { feedIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      margin: 12,
      padding: 16,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    texts: { flex: 1, gap: 2 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** What the user did with copies of a bot and hasn't written about yet. */
export const useOrderFeedWaitList = ({ qv_order_id, qv_order_type }: BotId) =>
  useOwnLive(['deeds to tell about', qv_order_id], (reloads) =>
    followByReading({
      name: 'deeds to tell about',
      read: () => feedCalls.cbOrderFeedWaitListGetRequet({ qv_order_id, qv_order_type }),
      news: written,
      reloads,
    }),
  );

/** Opens the page on which the user writes about something that they did with a bot. */
export const tellAbout = (deed: WireWaitingDeed, { qv_order_id, qv_order_type }: BotId, showTopTips = false): void =>
  navigate(MainRouterName.CopyPostPublishPage, {
    action: deed.action,
    action_id: deed.action_id,
    qv_order_id: deed.qv_order_id,
    qv_order_type,
    copy_from: qv_order_id,
    investment_amount: deed.amount,
    currency: deed.investment_token,
    showTopTips,
  });

/** Asks a user who has copied a bot to write how it goes. */
export function WaitingCard({ bot }: { bot: BotId }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The empty default stands in until an answer has arrived, so the card stays hidden while it
  // loads.
  const { data = [] } = useOrderFeedWaitList(bot);
  const [first, ...more] = data;
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // on every render.
  if (!first) return null;
  const { qv_order_id, qv_order_type } = bot;
  // Only the first deed decides the title. If its order is the bot itself, the title speaks of the
  // user's own bot; otherwise it counts all the waiting deeds, the first included.
  const isMaker = first.qv_order_id === qv_order_id;
  return (
    <View style={styles.card}>
      <View style={styles.texts}>
        <Text style={styles.title}>
          {isMaker ? $st('feed_tell_of_bot') : $st('copy_bot_list_comment_title', { count: data.length })}
        </Text>
        <Text style={styles.text}>{$st('copy_bot_list_comment_content')}</Text>
      </View>
      <PButton
        type="primary"
        small
        testID={feedIds.waiting}
        text={$st('copy_bot_list_comment')}
        onPress={() => {
          // `more` leaves out the first deed, so a length of 0 means that exactly one is waiting.
          if (more.length === 0) tellAbout(first, bot);
          else navigate(MainRouterName.CopyPostUnPublishListPage, { qv_order_id, qv_order_type });
        }}
      />
    </View>
  );
}
