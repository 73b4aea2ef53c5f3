import { StyleSheet } from 'react-native';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { LikeButton } from '../likes/LikeButton';
import { PostMenu } from '../moderation/PostMenu';
import { feedIds } from '../testIds';
import { likeOfPost } from './PostItem';
import { PostRow } from './PostRow';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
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
  });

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

interface Props {
  post: WireFeedPost;
  /** With the way to its bot. */
  showsBot: boolean;
}

/** A whole post, at the top of its page. */
export function PostHead({ post, showsBot }: Props) {
  const styles = useStyle(createStyles);
  return (
    <PostRow post={post} menu={<PostMenu post={post} />} longest={Number.POSITIVE_INFINITY} style={styles.post}>
      {showsBot && post.trading_bot_data && <BotLink bot={post.trading_bot_data} />}
      <LikeButton testID={feedIds.like(post.feed_id)} of={likeOfPost(post)} style={styles.like} />
    </PostRow>
  );
}
