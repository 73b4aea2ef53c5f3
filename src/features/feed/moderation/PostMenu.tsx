/*
 * Joins a post's entries to the menu, with a test id made from the post's id.
 */
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { FeedMenu } from '../menu/FeedMenu';
import { feedIds } from '../testIds';
import { usePostEntries } from './usePostEntries';

export const PostMenu = ({ post }: { post: WireFeedPost }) => (
  <FeedMenu testID={feedIds.menu(post.feed_id)} entries={usePostEntries(post)} />
);
