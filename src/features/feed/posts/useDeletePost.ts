/*
 * Gives a function that asks before it deletes a post. It hands confirmDeletion the post's id, the
 * translated texts and a send callback, so the request goes out when that callback is called.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { confirmDeletion } from '../menu/confirmDeletion';

export function useDeletePost(): (post: WireFeedPost) => void {
  const $st = useStr();
  return ({ feed_id: id }) =>
    confirmDeletion(
      {
        id,
        title: $st('copy_post_delete_title'),
        text: $st('copy_post_detail_delete_tips'),
        keepText: $st('copy_post_keep'),
        send: () => feedCalls.cbOrderFeedDeleteRequet(id),
      },
      $st,
    );
}
