import { catchError, map, type Observable, of, throwError } from 'rxjs';
import { getTradeDependencyInstance, hosts } from '@/lib/common/dependency';
import { ErrorGenerate } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import {
  BOT_SETTING_PATH,
  COMMENT_PATHS,
  FEED_PATHS,
  FeedRefusal,
  FlowContentType,
  PERMISSIONS_PATH,
  type PermissionInfo,
  type PostPushHomeType,
  type SettingTopActions,
  TRANSLATION_PATH,
  type WireComment,
  type WireFeedPage,
  type WireFeedPost,
  type WireNewComment,
  type WireNewPost,
  type WireWaitingDeed,
} from '../wireFeed';
import { ask, authorized } from './calls';
import { type BotId, idOf } from './copyTradeReads';
import { tokenPage } from './tokenPage';

/** A page of posts in the form that `useTokenPages` takes. */
export interface FeedPage {
  items: readonly WireFeedPost[];
  nextPageToken?: string;
  total: number;
}

const PAGE = 20;

const feed = (path: keyof typeof FEED_PATHS): string => hosts().kolFApi + FEED_PATHS[path];
const comment = (path: keyof typeof COMMENT_PATHS): string => hosts().kolCApi + COMMENT_PATHS[path];

const page = (path: 'deeds' | 'discussion' | 'byUser', query: object, isSignedIn: boolean): Observable<FeedPage> =>
  ObservableUtils.getV2<Partial<WireFeedPage> | undefined>(
    feed(path),
    { limit: PAGE, ...query },
    undefined,
    isSignedIn,
  ).pipe(map((answer) => ({ ...tokenPage(answer, ({ list }) => list), total: answer?.total ?? 0 })));

/** Treats a refusal with one of these codes as done: an earlier try can have made the change already. */
export const doneIf = (...codes: number[]) =>
  catchError((failure) =>
    codes.includes(Number(ErrorGenerate.formatterError(failure).code)) ? of({}) : throwError(() => failure),
  );

/** Turns something on or off, such as a like. */
export function toggle(url: string, isOn: boolean, fields: object): Observable<unknown> {
  const change = isOn ? authorized.postAgain(url, fields) : authorized.delete(url, fields);
  return change.pipe(doneIf(FeedRefusal.unchanged));
}

/** Whether a post or comment no longer exists. The service has an older code for that too. */
export const isGone = (failure: unknown): boolean =>
  [FeedRefusal.gone, 4000000].includes(Number(ErrorGenerate.formatterError(failure).code));

/**
 * Posts and comments about bots. Reading needs no sign-in; signed-in users are also told about their own likes and
 * posts. After a lost answer, all changes but new posts and comments can be sent again: the service carries them out
 * once.
 */
export const feedCalls = {
  /** Posts about a bot: the pinned ones first, then the newest. */
  queryOrderDiscussListByOrderId: (bot: BotId, isSignedIn: boolean, next_page_token?: string, limit = PAGE) =>
    page('discussion', { ...idOf(bot), next_page_token, limit }, isSignedIn),
  /** News of a bot and its copies, such as starts and stops, newest first. */
  queryOrderFeedListByOrderId: (bot: BotId, isSignedIn: boolean, next_page_token?: string, limit = PAGE) =>
    page('deeds', { ...idOf(bot), next_page_token, limit }, isSignedIn),
  queryOrderFeedListByUserId: (user_id: string, isSignedIn: boolean, next_page_token?: string) =>
    page('byUser', { user_id, next_page_token }, isSignedIn),
  /** Things that the user has done with copies of a bot and not posted about yet. */
  cbOrderFeedWaitListGetRequet: (bot: BotId): Observable<readonly WireWaitingDeed[]> =>
    authorized
      .get<{ list?: WireWaitingDeed[] } | undefined>(feed('waiting'), idOf(bot))
      .pipe(map((answer) => answer?.list ?? [])),

  cbOrderFeedGetRequet: (feed_id: string, isSignedIn: boolean): Observable<WireFeedPost> =>
    ObservableUtils.getV2(feed('post'), { feed_id }, undefined, isSignedIn),
  cbOrderFeedCreateRequest: (post: WireNewPost): Observable<unknown> => authorized.post(feed('post'), post),
  cbOrderFeedDeleteRequet: (feed_id: string) =>
    authorized.delete(feed('post'), { feed_id }).pipe(doneIf(FeedRefusal.gone)),
  cbHandleOrderFeedLikeRequest: (isLiked: boolean, feed_id: string) => toggle(feed('like'), isLiked, { feed_id }),

  /** A page of comments in the reader's language, by number: the first page is 1. */
  cbCommentList: (obj_id: string, isSignedIn: boolean, pageNumber = 1, page_size = PAGE) =>
    ObservableUtils.getV2<{ list?: WireComment[]; total?: number } | undefined>(
      comment('list'),
      {
        obj_id,
        obj_type: FlowContentType.ORDER_FEED,
        page: pageNumber,
        page_size,
        filter_option: getTradeDependencyInstance().getLocale(),
      },
      undefined,
      isSignedIn,
    ).pipe(
      map((answer) => ({
        list: (answer?.list ?? []).map(({ content = '', ...written }) => ({ ...written, content })),
        total: answer?.total ?? 0,
      })),
    ),
  cbCommentCreateRequest: (written: WireNewComment): Observable<{ comment_id: string } | undefined> =>
    authorized.post(comment('comment'), written),
  cbCommentDeleteRequet: (comment_id: string) =>
    authorized.delete(comment('comment'), { comment_id }).pipe(doneIf(FeedRefusal.gone)),
  cbHandleCommentLikeRequest: (isLiked: boolean, comment_id: string) =>
    toggle(comment('like'), isLiked, { comment_id }),

  /** A post or comment in another language. Empty where the service has no translation. */
  translate: (content: string, target: string): Observable<string> =>
    ask<{ data?: string }>(hosts().kolPApi + TRANSLATION_PATH, { target, content }).pipe(map(({ data = '' }) => data)),

  /** Rights that the signed-in user has as a moderator. */
  cbPermissionListGetRequest: (): Observable<PermissionInfo> => authorized.get(hosts().kolPApi + PERMISSIONS_PATH),
  /** Shows a post on a recommended list, or takes it off. Without a type this is the list of posts. */
  cbHandleOrderFeedPushHomeRequest: (isOn: boolean, feed_id: string, type?: PostPushHomeType) =>
    toggle(feed('push'), isOn, { feed_id, type }),
  cbHandleCommentToTopRequest: (isOn: boolean, feed_id: string, qv_order_id: string) =>
    toggle(feed('top'), isOn, { feed_id, qv_order_id }),
  cbHandlePushOrderTopRequest: (action: SettingTopActions, bot: BotId) =>
    authorized.postAgain(hosts().kolTApi + BOT_SETTING_PATH, { action, ...idOf(bot) }),
};
