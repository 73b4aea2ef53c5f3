/*
 * Shows a post as a row of a list, with buttons to like it and to comment on it, and holds the
 * helpers that the post's own page shares. A like goes through the object from likeOfPost, which
 * carries both the request and the report. A press on the comment button reports first and then
 * opens the post's page through openPost.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportUtils } from '@/core/reports/ReportUtils';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { LikeButton } from '../likes/LikeButton';
import type { Likeable } from '../likes/useLike';
import { PostMenu } from '../moderation/PostMenu';
import { feedIds } from '../testIds';
import { PostRow } from './PostRow';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    actions: { flexDirection: 'row', alignItems: 'center', gap: 24, marginTop: 10 },
    action: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Reports what the user does with a post about a bot. */
export function reportPost(event: string, { feed_id, trading_bot_data: bot }: WireFeedPost, values = {}): void {
  // The given values are spread last, so they would replace feed_id or order_id if they had the
  // same name. A post without a bot is reported with no order id.
  const about = { feed_id, order_id: bot?.qv_order_id, ...values };
  ReportUtils.reportOrderFeedEvent(event, bot?.qv_order_type ?? 'unknown', about);
}

/**
 * Built anew from the post on each call. The key depends on the feed id alone, so a row in a list
 * and the post's page give the same key for the same post.
 */
export const likeOfPost = (post: WireFeedPost): Likeable => ({
  key: `post ${post.feed_id}`,
  isLiked: post.is_like,
  count: post.like_count,
  // Takes the wanted state, not a toggle: true asks for a like and false takes it back.
  send: (isLiked) => feedCalls.cbHandleOrderFeedLikeRequest(isLiked, post.feed_id),
  onPress: (is_like) => reportPost('fw_bot_click_like', post, { is_like }),
});

/** Opens the page of a post, with its comments. */
export const openPost = (item: WireFeedPost, needToScrollToComment = false): void =>
  navigate(MainRouterName.CopyPostDetailPage, {
    feed_id: item.feed_id,
    item,
    needToScrollToComment,
    isShowBotOverView: false,
  });

/** A post in a list, with buttons to comment on it and to like it. */
export function PostItem({ post, children }: { post: WireFeedPost; children?: ReactNode }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // A missing count becomes 0, and at 0 the button shows its label instead of a number. A deleted
  // post loses both buttons but keeps its children.
  const { feed_id: id, comment_count: count = 0, is_deleted } = post;
  return (
    <PostRow post={post} menu={<PostMenu post={post} />}>
      {!is_deleted && (
        <View style={styles.actions}>
          <LikeButton testID={feedIds.like(id)} of={likeOfPost(post)} />
          <TouchableOpacity
            accessibilityLabel={$st('feed_idea_comment')}
            testID={feedIds.answer(id)}
            hitSlop={10}
            style={styles.action}
            onPress={() => {
              reportPost('fw_bot_comment', post);
              // The second argument asks the page to scroll to the comments, which openPost leaves
              // off by default.
              openPost(post, true);
            }}
          >
            <Icon name="comment" size={20} color={theme.accentSub} />
            <Text style={styles.text}>{count > 0 ? count : $st('feed_idea_comment')}</Text>
          </TouchableOpacity>
        </View>
      )}
      {children}
    </PostRow>
  );
}
