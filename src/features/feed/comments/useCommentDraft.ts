import { useState } from 'react';
import { catchError, firstValueFrom, map, type Observable, of } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useAvatarNickNameSheet } from '@/features/settings';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import { FlowContentType, LONGEST_TEXT, type WireComment } from '@/lib/trade/wireFeed';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { feedErrorText } from '../feedErrorText';
import { written } from '../posts/ownChanges';
import { Attempt } from '../publish/Attempt';
import { lengthOf } from '../publish/usePublishForm';

interface Draft {
  text: string;
  attempt: Attempt;
  answered?: WireComment;
}

/** Unfinished comments by user and post, so that the user finds them again when they come back. */
const drafts = new Map<string, Draft>();

const isThere = (feedId: string, attempt: Attempt): Observable<boolean> =>
  feedCalls.cbCommentList(feedId, true).pipe(
    map(({ list }) => list.some(({ request_id }) => attempt.isOwn(request_id))),
    catchError(() => of(false)),
  );

/**
 * The comment that the user is writing on a post, or in answer to another comment. The component needs a new key for
 * another user.
 */
export function useCommentDraft(feedId: string, userId: string | undefined) {
  const name = `${userId} ${feedId}`;
  const $st = useStr();
  const hasName = useAvatarNickNameSheet();
  const [draft, setDraft] = useState<Draft>(() => drafts.get(name) ?? { text: '', attempt: new Attempt() });
  const [isBusy, run] = useOneAttempt();
  const change = (values: Partial<Draft>) =>
    setDraft((before) => {
      const next = { ...before, ...values };
      if (next.text) drafts.set(name, next);
      else drafts.delete(name);
      return next;
    });
  const { text, attempt, answered } = draft;
  const begin = () => {
    attempt.end();
    change({ text: '', answered: undefined });
  };

  const send = async () => {
    const replied_user_id = answered?.user_id;
    const request_id = attempt.idOf({ text, replied_user_id });
    const comment = {
      request_id,
      obj_id: feedId,
      obj_type: FlowContentType.ORDER_FEED,
      content: text,
      replied_user_id,
    };
    try {
      await firstValueFrom(ProgressHud.during(feedCalls.cbCommentCreateRequest(comment)));
    } catch (failure) {
      const isLost = isOutcomeUnknown(failure);
      if (!isLost || !(await firstValueFrom(ProgressHud.during(isThere(feedId, attempt))))) {
        toast(isLost ? $st('feed_publish_lost') : feedErrorText(failure, $st));
        return;
      }
    }
    begin();
    written.next();
    toast($st('feed_detail_comment_success'));
  };

  return {
    text,
    answered,
    isBusy,
    write: (words: string) => change({ text: words }),
    answer: (comment: WireComment | undefined) => change({ answered: comment }),
    /**
     * Clears the draft if its comment is in the list that was read: the comment has arrived, though its answer was
     * lost.
     */
    forgetIfIn: (comments: readonly WireComment[]) => {
      if (!isBusy && comments.some(({ request_id }) => attempt.isOwn(request_id))) begin();
    },
    submit: () => {
      if (!text.trim()) toast($st('feed_detail_comment_length_null_error'));
      else if (lengthOf(text) > LONGEST_TEXT.comment) {
        toast($st('feed_detail_comment_length_limit_error', { max: LONGEST_TEXT.comment }));
      } else if (hasName($st('copy_post_avatar_nickname_tips'))) run(send);
    },
  };
}
