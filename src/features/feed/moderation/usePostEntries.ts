/*
 * Builds the entries of a post's menu: the moderator's moves that the user's rights allow, then
 * copying, then deletion for the author or a user with that right. A move sends its request, notes
 * the new state here and emits on `written`. The noted state bridges the time until a new record
 * of the post arrives.
 */
import { useState } from 'react';
import type { Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import { type Permission, PostPushHomeType, type WireFeedPost } from '@/lib/trade/wireFeed';
import type { MessageKey } from '@/locales/en';
import type { IconName } from '@/ui/icons/Icon';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { feedErrorText } from '../feedErrorText';
import { copyEntry, deleteEntry, type MenuEntry } from '../menu/entries';
import { written } from '../posts/ownChanges';
import { useDeletePost } from '../posts/useDeletePost';
import { usePermissionInfo } from './usePermissionInfo';

/**
 * Fields of the post's record that tell where it has been put. Local changes use the same names.
 */
type Flag = 'is_push_hot' | 'is_push_homepage' | 'is_push_hot_comment' | 'is_top' | 'is_push_point';

interface Move {
  right: Permission;
  flag: Flag;
  icon: IconName;
  on: MessageKey;
  off: MessageKey;
  /** Texts for a post that was put there, and for one that was taken back. */
  done?: readonly [on: MessageKey, off: MessageKey];
  /**
   * `isOn` is the state that is wanted, not the one that the post has now.
   */
  send: (isOn: boolean, post: WireFeedPost) => Observable<unknown>;
}

/**
 * Takes the place first and returns a `send` for the table. Without a type, the call gets
 * undefined as its third argument.
 */
const push =
  (type?: PostPushHomeType) =>
  (isOn: boolean, { feed_id }: WireFeedPost) =>
    feedCalls.cbHandleOrderFeedPushHomeRequest(isOn, feed_id, type);

/**
 * Texts for moves that bring none of their own. The order is on, then off, as in `done`.
 */
const MOVED = ['copy_post_detail_push_success', 'copy_post_detail_un_push_success'] as const;

/** Places where a moderator can put a post. `on` is the entry that puts it there, `off` the one that takes it back. */
const MOVES: readonly Move[] = [
  {
    right: 'feed_push_hot',
    flag: 'is_push_hot',
    icon: 'flame',
    on: 'copy_post_detail_push_square',
    off: 'copy_post_detail_un_push_square',
    send: push(PostPushHomeType.feed_push_hot),
  },
  {
    right: 'feed_home_page',
    flag: 'is_push_homepage',
    icon: 'home',
    on: 'copy_post_detail_push_post',
    off: 'copy_post_detail_un_push_post',
    send: push(),
  },
  {
    right: 'feed_push_hot_comment',
    flag: 'is_push_hot_comment',
    icon: 'bot',
    on: 'copy_post_detail_push_bot',
    off: 'copy_post_detail_un_push_bot',
    send: push(PostPushHomeType.feed_push_hot_comment),
  },
  {
    right: 'push_comment_to_top',
    flag: 'is_top',
    icon: 'pin',
    on: 'push_top',
    off: 'un_push_top',
    done: ['push_top_successfully', 'un_push_top_successfully'],
    // Has a call of its own instead of `push`, since it also passes the order id from the post's
    // bot data.
    send: (isOn, { feed_id, trading_bot_data }) =>
      feedCalls.cbHandleCommentToTopRequest(isOn, feed_id, trading_bot_data?.qv_order_id ?? ''),
  },
  {
    right: 'new_home_kol_feed_push',
    flag: 'is_push_point',
    icon: 'users',
    on: 'home_kol_feed_push',
    off: 'un_home_kol_feed_push',
    send: push(PostPushHomeType.new_home_kol_feed_push),
  },
];

/** Entries of a post's menu, for its author, for moderators and for all others. */
export function usePostEntries(post: WireFeedPost): readonly MenuEntry[] {
  const $st = useStr();
  const rights = usePermissionInfo();
  const deletePost = useDeletePost();
  /** Places that were changed here. They count until the post is read again. */
  const [moved, setMoved] = useState<{ of: WireFeedPost; flags: Partial<Record<Flag, boolean>> }>({
    of: post,
    flags: {},
  });
  // Local changes belong to one post object. When another object comes in, after a new reading or
  // for another post, they no longer count.
  const flags = moved.of === post ? moved.flags : {};
  const move = ({ flag, done = MOVED, send }: Move, isOn: boolean) =>
    ProgressHud.during(send(isOn, post)).subscribe({
      // Shows the reason and changes nothing else, so the entry still offers the same move.
      error: (failure) => toast(feedErrorText(failure, $st)),
      complete: () => {
        // Noted before `written` emits, so the menu is already right while the post is being read
        // again.
        setMoved({ of: post, flags: { ...flags, [flag]: isOn } });
        written.next();
        // Putting a post somewhere takes text 0, taking it back takes text 1.
        toast($st(done[isOn ? 0 : 1]));
      },
    });
  return [
    ...MOVES.filter(({ right }) => rights[right]).map((each): MenuEntry => {
      // `??` lets a local false win over the record's true. After a post is taken back from the
      // top, `is_top` is false here and the entry offers `push_top` again, even if the old record
      // still says true.
      const isOn = flags[each.flag] ?? post[each.flag];
      return {
        name: each.right,
        title: $st(isOn ? each.off : each.on),
        icon: each.icon,
        // Asks for the opposite of the present state. `void` drops the subscription, so nothing
        // here cancels the request if the menu goes away.
        run: () => void move(each, !isOn),
      };
    }),
    copyEntry([post.title, post.content].filter(Boolean).join('\n'), $st),
    ...(post.is_owner || rights.feed_delete ? [deleteEntry(() => deletePost(post), $st)] : []),
  ];
}
