/*
 * Keeps the comment that a user is writing, checks it and sends it. Each change goes through
 * `change`, which updates the state and the module's `drafts` map together, so a draft outlives
 * its component. `submit` checks text, length and name before `send` runs as the only attempt. A
 * draft is cleared after a successful send, or by `forgetIfIn` when a list that was read already
 * contains it; after a failure it stays.
 */
import { useState } from 'react';
import { defer, firstValueFrom, map } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { AppState } from '@/core/store/AppState';
import { useAvatarNickNameSheet } from '@/features/settings';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { now } from '@/lib/common/serverTime';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import { FlowContentType, LONGEST_TEXT, type WireComment } from '@/lib/trade/wireFeed';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { feedErrorText } from '../feedErrorText';
import { written } from '../posts/ownChanges';
import { Attempt } from '../publish/Attempt';
import { lengthOf } from '../publish/usePublishForm';

/**
 * The `Attempt` is stored with the text, so a user who comes back goes on with the same attempt
 * and not with a fresh one.
 */
interface Draft {
  text: string;
  attempt: Attempt;
  answered?: WireComment;
}

/** Unfinished comments by user and post, so that the user finds them again when they come back. */
const drafts = new Map<string, Draft>();

/**
 * Brings read comments into the shape of `entry`, with `answers` for the answered user, so that
 * the attempt can compare them. Comments by others are left out, as the same words from somebody
 * else prove nothing.
 */
const ownEntries = (comments: readonly WireComment[]) =>
  comments.filter(({ is_owner }) => is_owner).map((comment) => ({ ...comment, answers: comment.replied_user_id }));

/** A comment of the signed-in user, as lists will have it. */
function ownComment(comment_id: string, content: string, answered: WireComment | undefined): WireComment {
  const { userId = '', nickname = '', avatar = '' } = AppState.getState().accountInfo;
  return {
    comment_id,
    content,
    create_time: now(),
    user_id: userId,
    nick_name: nickname,
    avatar,
    is_kol: false,
    kol_user_id: '',
    is_owner: true,
    replied_user_id: answered?.user_id,
    replied_nick_name: answered?.nick_name,
  };
}

/**
 * The comment that the user is writing on a post, or in answer to another comment. The component needs a new key for
 * another user.
 */
export function useCommentDraft(feedId: string, userId: string | undefined, onSent: (comment?: WireComment) => void) {
  const name = `${userId} ${feedId}`;
  const $st = useStr();
  const hasName = useAvatarNickNameSheet();
  // The initialiser runs only at mount, so a later change of `name` alone wouldn't load the other
  // draft.
  const [draft, setDraft] = useState<Draft>(() => drafts.get(name) ?? { text: '', attempt: new Attempt() });
  const [isBusy, run] = useOneAttempt();
  const change = (values: Partial<Draft>) =>
    setDraft((before) => {
      const next = { ...before, ...values };
      // A draft without text isn't kept: if the user only chose a comment to answer and leaves,
      // that choice is forgotten.
      if (next.text) drafts.set(name, next);
      else drafts.delete(name);
      return next;
    });
  const { text, attempt, answered } = draft;
  const entry = { content: text, answers: answered?.user_id };
  const begin = () => change({ text: '', answered: undefined });

  const send = async () => {
    const comment = {
      obj_id: feedId,
      obj_type: FlowContentType.ORDER_FEED,
      content: text,
      replied_user_id: answered?.user_id,
    };
    const newest = feedCalls.cbCommentList(feedId, true).pipe(map(({ list }) => ownEntries(list)));
    // `defer` holds back the call of `attempt.send` until `ProgressHud.during` subscribes.
    const sending = defer(() => attempt.send(entry, feedCalls.cbCommentCreateRequest(comment), newest));
    try {
      const sent = await firstValueFrom(ProgressHud.during(sending));
      // Built from the text and answered comment of this render, before `begin` clears them.
      // Without an id no row can be made, so the caller gets `undefined`.
      onSent(sent?.comment_id ? ownComment(sent.comment_id, text, answered) : undefined);
    } catch (failure) {
      toast(isOutcomeUnknown(failure) ? $st('feed_publish_lost') : feedErrorText(failure, $st));
      // Leaves before `begin`, so text and answered comment stay for another try, also when the
      // outcome is unknown.
      return;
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
      // While a send is running, its own outcome decides about the draft, even if a list read
      // meanwhile already holds the comment.
      if (!isBusy && attempt.isIn(ownEntries(comments), entry)) begin();
    },
    submit: () => {
      // Spaces alone count as empty, but trimming is only for this check: the length is measured
      // and the text sent as typed.
      if (!text.trim()) toast($st('feed_detail_comment_length_null_error'));
      else if (lengthOf(text) > LONGEST_TEXT.comment) {
        toast($st('feed_detail_comment_length_limit_error', { max: LONGEST_TEXT.comment }));
      } else if (hasName($st('copy_post_avatar_nickname_tips'))) run(send);
    },
  };
}
