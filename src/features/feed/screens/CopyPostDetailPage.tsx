/*
 * Shows one post with its comments and, for some posts about a bot, a switch to what others wrote
 * about that bot. The page reads the post live, showing the list's copy until the reading has
 * data, and hands it to PostPage, which picks the list below the head. It also reacts to the end
 * of the post: a missing one is replaced by a notice, and a deletion announced for its id closes
 * the page.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useAppSelector } from '@/core/store/AppState';
import { useLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { feedCalls, isGone } from '@/lib/trade/api/feedCalls';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import type { WireComment, WireFeedPost } from '@/lib/trade/wireFeed';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Loaded } from '@/ui/loading/Loaded';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { OtherPosts } from '../bot/OtherPosts';
import { PostAnswers } from '../comments/PostAnswers';
import { deleted } from '../menu/confirmDeletion';
import { useFetchPermissionInfo } from '../moderation/usePermissionInfo';
import { leaveOut, written } from '../posts/ownChanges';
import { PostHead } from '../posts/PostHead';

const styles = StyleSheet.create({
  gone: { flex: 1, alignItems: 'center', paddingTop: 110 },
  choice: { marginTop: 12, marginHorizontal: 12 },
});

/** Actions of a bot's owner: starting and stopping it. Their posts also show what other users write about the bot. */
const OF_MAKERS: readonly OrderFeedAction[] = [OrderFeedAction.create, OrderFeedAction.terminate];

interface Props {
  post: WireFeedPost;
  showsBot: boolean;
  wantsToAnswer: boolean;
}

function PostPage({ post, showsBot, wantsToAnswer }: Props) {
  // While this is undefined, the comments are shown and a wish to answer still counts. After the
  // first choice the wish is dropped, so coming back from the other side doesn't start an answer
  // again.
  const $st = useStr();
  /** Side that the user has chosen; absent until then. */
  const [chosen, setChosen] = useState<SwitchTabItem>();
  // Comments sent from this page, newest first. They are kept here because PostAnswers unmounts
  // when the user switches to the other side, and would lose them.
  const [sent, setSent] = useState<readonly WireComment[]>([]);
  const { trading_bot_data: bot, action } = post;
  // A post without bot data gets no switch, whatever its action: the other side needs the bot.
  const isOfMaker = bot !== undefined && OF_MAKERS.includes(action);
  // Both sides get this same head, so the post and the switch stay on top whichever list is below.
  const head = (
    <View>
      <PostHead post={post} showsBot={showsBot} />
      {isOfMaker && (
        <SwitchTabBar
          useAnim
          height={36}
          leftTitle={$st('copy_bot_list_feed_info')}
          rightTitle={$st('feed_idea_answers')}
          value={chosen ?? SwitchTabItem.right}
          onSelected={setChosen}
          style={styles.choice}
        />
      )}
    </View>
  );
  if (isOfMaker && chosen === SwitchTabItem.left) return <OtherPosts post={post} bot={bot} head={head} />;
  return (
    <PostAnswers
      post={post}
      wantsToAnswer={wantsToAnswer && chosen === undefined}
      head={head}
      sent={sent}
      onSent={(comment) => setSent((before) => [comment, ...before])}
    />
  );
}

/** Page of a post with all its comments. */
export default function CopyPostDetailPage() {
  const $st = useStr();
  const goBack = useGoBack();
  useFetchPermissionInfo();
  const params = useRouteParams<'CopyPostDetailPage'>();
  const { feed_id: id = '', item, isShowBotOverView = true, needToScrollToComment = false } = params;
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  // The user's id is part of the key because the request depends on whether somebody is signed in.
  const post = useLive(['post', id, userId], (reloads) =>
    followByReading({
      name: 'post',
      read: () => feedCalls.cbOrderFeedGetRequet(id, userId !== undefined),
      news: written,
      reloads,
    }),
  );
  // Other failures than a missing post go to Loaded along with whatever data there is.
  const isMissing = post.failure !== undefined && isGone(post.failure);
  useEffect(() => {
    if (isMissing) leaveOut(id);
  }, [isMissing, id]);
  // Lets the subscription below call the latest goBack without depending on it; otherwise each new
  // goBack would mean subscribing again.
  const leave = useEffectEvent(goBack);
  useEffect(() => {
    // Deletions of other posts or comments come through here too, so the id is compared before
    // leaving.
    const leaving = deleted.subscribe((gone) => gone === id && leave());
    return () => leaving.unsubscribe();
  }, [id]);
  // Being missing is checked first, so a post that is gone isn't shown from the route's item
  // either.
  return (
    <TitledPage title={$st('copy_post_detail_title')}>
      {isMissing ? (
        <View style={styles.gone}>
          <ListNotice text={$st('feed_gone')} />
        </View>
      ) : (
        <Loaded of={{ ...post, data: post.data ?? item }}>
          {(known) => <PostPage post={known} showsBot={isShowBotOverView} wantsToAnswer={needToScrollToComment} />}
        </Loaded>
      )}
    </TitledPage>
  );
}
