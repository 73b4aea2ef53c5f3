/*
 * Lists the posts about one bot, with the first answers below each post. `useDiscussion` supplies
 * the list's data and paging props, and the header holds what belongs above the posts: the waiting
 * card for signed-in users and the button for writing. That button leads to the publishing page,
 * with the bot's id and type as parameters.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useAppSelector } from '@/core/store/AppState';
import { OrderFeedAction, type WireCopyBot } from '@/lib/trade/wireCopyTrade';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { PButton } from '@/ui/buttons/PButton';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { FirstAnswers } from '../comments/FirstAnswers';
import { useFetchPermissionInfo } from '../moderation/usePermissionInfo';
import { PostItem } from '../posts/PostItem';
import { feedIds } from '../testIds';
import { idOfPost, useDiscussion } from './useDiscussion';
import { WaitingCard } from './WaitingCard';

const styles = StyleSheet.create({
  page: { flex: 1 },
  write: { width: 'auto', marginHorizontal: 12, marginVertical: 12 },
});

/**
 * Defined outside the component, so the list gets the same function at every render and has no
 * reason to draw its rows again on that account.
 */
const renderPost = ({ item }: { item: WireFeedPost }) => (
  <PostItem post={item}>
    <FirstAnswers post={item} />
  </PostItem>
);

/** Tab with posts about a bot that can be copied. */
export default function BotDiscussion({ bot }: { bot: WireCopyBot }) {
  const $st = useStr();
  useFetchPermissionInfo();
  // A missing user id means signed out. This hides just the waiting card; the button for writing
  // stays.
  const isSignedIn = useAppSelector(({ accountInfo }) => accountInfo.userId !== undefined);
  const { qv_order_id, qv_order_type } = bot;
  // The bot's id goes along twice, as the subject of the discussion and as `copy_from`.
  const write = () =>
    navigate(MainRouterName.CopyPostPublishPage, {
      action: OrderFeedAction.discuss,
      qv_order_id,
      qv_order_type,
      copy_from: qv_order_id,
    });
  // The hook's props are spread first, so the ones written out below win if both name the same
  // prop.
  return (
    <CommonRefreshList
      {...useDiscussion(bot)}
      keyExtractor={idOfPost}
      renderItem={renderPost}
      initialNumToRender={8}
      windowSize={3}
      footerEmptyDataText={$st('feed_nothing_yet')}
      ListHeaderComponent={
        <View>
          {isSignedIn && <WaitingCard bot={bot} />}
          <PButton
            type="cancelV2"
            testID={feedIds.write}
            text={$st('feed_write')}
            style={styles.write}
            onPress={write}
          />
        </View>
      }
      style={styles.page}
    />
  );
}
