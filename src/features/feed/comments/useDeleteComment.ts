/*
 * Gives a comment's delete action its texts and its request, and leaves the question, the progress
 * and the result to `confirmDeletion`. The request is made in `send`, so nothing goes out before
 * the user agrees.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { WireComment } from '@/lib/trade/wireFeed';
import { confirmDeletion } from '../menu/confirmDeletion';

export function useDeleteComment(): (comment: WireComment) => void {
  const $st = useStr();
  return ({ comment_id: id }) =>
    confirmDeletion(
      {
        id,
        title: $st('feed_detail_comment_delete'),
        text: $st('feed_detail_comment_delete_tips'),
        keepText: $st('feed_detail_comment_keep'),
        send: () => feedCalls.cbCommentDeleteRequet(id),
      },
      $st,
    );
}
