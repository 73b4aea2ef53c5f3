import { type ReactElement, useMemo } from 'react';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { PostItem } from '../posts/PostItem';
import { idOfPost, useDiscussion } from './useDiscussion';

const renderPost = ({ item }: { item: WireFeedPost }) => <PostItem post={item} />;

interface Props {
  post: WireFeedPost;
  bot: NonNullable<WireFeedPost['trading_bot_data']>;
  /** Above them. */
  head: ReactElement;
}

/** What others say about a bot, below the post in which its maker tells of it. */
export function OtherPosts({ post, bot, head }: Props) {
  const posts = useDiscussion(bot);
  const others = useMemo(
    () => posts.list.filter((other) => other.feed_id !== post.feed_id),
    [posts.list, post.feed_id],
  );
  return (
    <CommonRefreshList
      {...posts}
      list={others}
      keyExtractor={idOfPost}
      renderItem={renderPost}
      ListHeaderComponent={head}
    />
  );
}
