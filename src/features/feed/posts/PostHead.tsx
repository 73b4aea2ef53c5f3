/*
 * Puts a post at the top of its own page by filling PostRow with the post menu, the bot's overview
 * and the like button. Likes and reports go through likeOfPost and reportPost, which the rows of
 * lists use too.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { CopyBotOverview } from '@/features/copy-bots';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { LikeButton } from '../likes/LikeButton';
import { PostMenu } from '../moderation/PostMenu';
import { feedIds } from '../testIds';
import { likeOfPost, reportPost } from './PostItem';
import { PostRow } from './PostRow';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    post: { backgroundColor: theme.bg },
    like: { marginTop: 10 },
  });

interface Props {
  post: WireFeedPost;
  /** Shows the post's bot, for users who don't come from the bot's page. */
  showsBot: boolean;
}

/** The whole post, at the top of its page. */
export function PostHead({ post, showsBot }: Props) {
  const styles = useStyle(createStyles);
  // The infinite limit keeps the text from being cut by length, as this page is where it is read
  // in full. Even with showsBot set, a post without bot data gets no overview.
  return (
    <PostRow post={post} menu={<PostMenu post={post} />} longest={Number.POSITIVE_INFINITY} style={styles.post}>
      {showsBot && post.trading_bot_data && (
        <CopyBotOverview trading_bot_data={post.trading_bot_data} onOpen={() => reportPost('fw_bot_view', post)} />
      )}
      <LikeButton testID={feedIds.like(post.feed_id)} of={likeOfPost(post)} style={styles.like} />
    </PostRow>
  );
}
