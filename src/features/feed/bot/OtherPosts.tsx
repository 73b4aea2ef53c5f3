import { type ReactElement, useMemo } from 'react';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { PostItem } from '../posts/PostItem';
import { idOfPost, useDiscussion } from './useDiscussion';

const renderPost = ({ item }: { item: WireFeedPost }) => <PostItem post={item} />;

interface Props {
  post: WireFeedPost;
  bot: NonNullable<WireFeedPost['trading_bot_data']>;
  /** Shown above the posts. */
  head: ReactElement;
}

/** Posts of other users about a bot, below the post in which its owner tells of its start or end. */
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
