import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { NEVER } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { feedCalls, isGone } from '@/lib/trade/api/feedCalls';
import { CommentPermission, type WireComment, type WireFeedPost } from '@/lib/trade/wireFeed';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import type { TextInputRef } from '@/ui/inputs/TextInput';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Loaded } from '@/ui/loading/Loaded';
import { useRoom } from '@/ui/overlays/useRoom';
import { Text } from '@/ui/text/Text';
import { CommentBar } from '../comments/CommentBar';
import { CommentRow } from '../comments/CommentRow';
import { commentPages, readCommentsOf } from '../comments/readComments';
import { useCommentDraft } from '../comments/useCommentDraft';
import { LikeButton } from '../likes/LikeButton';
import { deleted } from '../menu/confirmDeletion';
import { PostMenu } from '../moderation/PostMenu';
import { useFetchPermissionInfo } from '../moderation/usePermissionInfo';
import { leaveOut, written } from '../posts/ownChanges';
import { likeOfPost } from '../posts/PostItem';
import { PostRow } from '../posts/PostRow';
import { useFeedPages } from '../posts/useFeedPages';
import { feedIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    post: { backgroundColor: theme.bg },
    like: { marginTop: 10 },
    bot: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      marginTop: 10,
      padding: 10,
      borderRadius: 10,
      backgroundColor: theme.bgSub,
    },
    botName: { flex: 1, fontSize: 13, lineHeight: 18, color: theme.accent },
    count: { paddingHorizontal: 16, paddingVertical: 10, fontSize: 13, lineHeight: 18, fontWeight: '700' },
    comment: { paddingHorizontal: 16, backgroundColor: theme.bg },
    gone: { flex: 1, alignItems: 'center', paddingTop: 110 },
  });

const idOf = ({ comment_id }: WireComment): string => comment_id;

/** The way to the bot that a post is about. */
function BotLink({ bot }: { bot: NonNullable<WireFeedPost['trading_bot_data']> }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { qv_order_id: qvOrderId, qv_order_type: qvOrderType, bot_name } = bot;
  return (
    <TouchableOpacity
      style={styles.bot}
      onPress={() => navigate(MainRouterName.BotFeedDetail, { qvOrderId, qvOrderType, from: 'feed' })}
    >
      <Icon name="bot" size={18} color={theme.primary} />
      <Text numberOfLines={1} style={styles.botName}>
        {bot_name}
      </Text>
      <Icon name="chevronRight" size={16} color={theme.accentSub} />
    </TouchableOpacity>
  );
}

function PostWithAnswers({
  post,
  showsBot,
  wantsToAnswer,
}: {
  post: WireFeedPost;
  showsBot: boolean;
  wantsToAnswer: boolean;
}) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const insets = useSafeAreaInsets();
  const { whole, floor, onLayout } = useRoom();
  const isSignedIn = useAppSelector(({ accountInfo }) => accountInfo.userId !== undefined);
  const [total, setTotal] = useState(post.comment_count);
  const id = post.feed_id;
  const [read, setRead] = useState(() => ({
    isSignedIn,
    pages: commentPages(readCommentsOf(id, isSignedIn), setTotal),
  }));
  if (read.isSignedIn !== isSignedIn) {
    setRead({ isSignedIn, pages: commentPages(readCommentsOf(id, isSignedIn), setTotal) });
  }
  const comments = useFeedPages({ read: read.pages, idOf });
  const draft = useCommentDraft(id);
  const field = useRef<TextInputRef>(null);
  const canAnswer = post.comment_status === CommentPermission.enable;
  const answer = useCallback(
    (comment: WireComment) => {
      draft.answer(comment);
      field.current?.focus();
    },
    [draft.answer],
  );
  const covered = whole - floor;
  return (
    <View style={[styles.page, { paddingBottom: covered }]} onLayout={onLayout}>
      <CommonRefreshList
        {...comments}
        keyExtractor={idOf}
        footerEmptyDataText={$st(canAnswer ? 'feed_detail_comment_nodata_tips' : 'feed_detail_can_comment_tips')}
        ListHeaderComponent={
          <View>
            <PostRow post={post} menu={<PostMenu post={post} />} longest={Number.POSITIVE_INFINITY} style={styles.post}>
              {showsBot && post.trading_bot_data && <BotLink bot={post.trading_bot_data} />}
              <LikeButton testID={feedIds.like(id)} of={likeOfPost(post)} style={styles.like} />
            </PostRow>
            <Text style={styles.count}>{$st('feed_answers', { count: total })}</Text>
          </View>
        }
        renderItem={({ item }) => (
          <View style={styles.comment}>
            <CommentRow comment={item} avatarSize={32} onReply={canAnswer ? answer : undefined} />
          </View>
        )}
        style={styles.page}
      />
      {canAnswer && (
        <CommentBar
          draft={draft}
          comments={comments.list}
          fieldRef={field}
          autoFocus={wantsToAnswer}
          bottom={covered ? 0 : insets.bottom}
        />
      )}
    </View>
  );
}

/** A post with everything that people have answered. */
export default function CopyPostDetailPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const goBack = useGoBack();
  useFetchPermissionInfo();
  const params = useRouteParams<'CopyPostDetailPage'>();
  const { feed_id: id = '', item, isShowBotOverView = true, needToScrollToComment = false } = params;
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const post = useLive(['post', id, userId], (reloads) =>
    followByReading({
      name: 'post',
      read: () => feedCalls.cbOrderFeedGetRequet(id, userId !== undefined),
      news: written,
      gaps: NEVER,
      reloads,
    }),
  );
  const isMissing = post.failure !== undefined && isGone(post.failure);
  useEffect(() => {
    if (isMissing) leaveOut(id);
  }, [isMissing, id]);
  const latest = useRef(goBack);
  useEffect(() => {
    latest.current = goBack;
  });
  useEffect(() => {
    const leaving = deleted.subscribe((gone) => gone === id && latest.current());
    return () => leaving.unsubscribe();
  }, [id]);
  return (
    <TitledPage title={$st('copy_post_detail_title')}>
      {isMissing ? (
        <View style={styles.gone}>
          <ListNotice text={$st('feed_gone')} />
        </View>
      ) : (
        <Loaded of={{ ...post, data: post.data ?? item }}>
          {(known) => (
            <PostWithAnswers post={known} showsBot={isShowBotOverView} wantsToAnswer={needToScrollToComment} />
          )}
        </Loaded>
      )}
    </TitledPage>
  );
}
