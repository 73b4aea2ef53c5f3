/*
 * Reads and changes what the app shows of experts: their posts, figures, followers and
 * notifications. Paths are joined to one of three hosts, and most answers pass through a `map`
 * that fills absent fields, so that screens get lists and counts to work with. Posts take the same
 * way through `readContent`, whether they come in a list or alone. Likes and deletions count as
 * done when the service refuses them because nothing is left to change.
 */
import { map, type Observable } from 'rxjs';
import { AccessAuthHeaderObservable, withHeaders } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { TradeHttpErrorCode } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { requestData } from '@/lib/common/request';
import {
  EXPERT_PATHS,
  FOLLOW_PATHS,
  getFeedContentListContentType,
  type getFeedContentListDataType,
  RECORD_PATHS,
  type WireContent,
  type WireContentPage,
  type WireExpertBalance,
  type WireExpertRecord,
  type WireIdea,
  type WireNewIdea,
  type WireNotifications,
  type WireSignal,
} from '../wireExperts';
import { FeedRefusal } from '../wireFeed';
import { authorized, authorizedBare } from './calls';
import { doneIf, toggle } from './feedCalls';

const PAGE = 10;

/**
 * `hosts()` is called for each request and not when the module loads, so the hosts need to be set
 * only by the time of the first call.
 */
const service = (path: keyof typeof EXPERT_PATHS): string => hosts().kolApiHost + EXPERT_PATHS[path];
const follow = (path: keyof typeof FOLLOW_PATHS): string => hosts().TRADE_HOST + FOLLOW_PATHS[path];

/**
 * Posts of one expert, or one of the lists for everybody. `query_langs` are the languages that the reader knows, joined
 * by commas.
 */
export type ContentQuery = { kol_user_id: string } | { type: getFeedContentListDataType; query_langs?: string };

/** Asks the service for experts' trading records. Its answers have `result` in place of `data`. */
const contest = <T>(path: keyof typeof RECORD_PATHS, user_id: string): Observable<T> =>
  ObservableUtils.createGetRequestObservableV2<{ result: T }, T>(
    hosts().contestHost + RECORD_PATHS[path],
    undefined,
    { user_id },
    ({ result }) => result,
  );

/**
 * Headers for `unfollowExpert`, which calls `requestData` directly and therefore has to bring its
 * own.
 */
const bare = withHeaders((headers) =>
  AccessAuthHeaderObservable(headers, false, TradeHttpErrorCode.tokenUnAuthorized, 'UnAuthorized'),
);

/** Fills what a post may lack: its author, its text, and the pairs of what is attached. */
function readContent({ type, result }: Pick<WireContent, 'type' | 'result'>): WireContent['result'] {
  // Only this type has the shape of an idea, and the cast below rests on that. Other results are
  // returned as they came.
  if (type !== getFeedContentListContentType.kol_content_info) return result;
  const idea = result as WireIdea;
  // The default covers only an absent text, whereas `??` below replaces null as well.
  const { kol_user_id: author, content = '', order_params: order } = idea;
  // The spread comes first so that the filled fields win over those of the answer. An idea without
  // `order_params` stays without them.
  return {
    ...idea,
    kol_data: idea.kol_data ?? { user_id: author, display_name: '' },
    content,
    order_params: order && { ...order, pairs: order.pairs ?? [] },
  };
}

/**
 * Pages of posts are chained by time: a `next_page_timestamp` of 1700 is returned as the token
 * "1700", and the caller hands it back as `pageToken` for the next page. An absent time or 0 gives
 * no token, which ends the list.
 */
export const expertCalls = {
  /**
   * Posts of experts and news of their bots, newest first. The first page is asked for without a time: a slow phone
   * clock would hide the newest posts.
   */
  queryContentList: (
    query: ContentQuery,
    isSignedIn: boolean,
    pageToken?: string,
    limit = PAGE,
  ): Observable<{ items: readonly WireContent[]; nextPageToken?: string }> =>
    ObservableUtils.getV2<Partial<WireContentPage> | undefined>(
      service('list'),
      { ...query, limit, timestamp: pageToken },
      undefined,
      isSignedIn,
    ).pipe(
      map((answer) => ({
        items: (answer?.results ?? []).map((item) => ({ ...item, result: readContent(item) })),
        nextPageToken: answer?.next_page_timestamp ? String(answer.next_page_timestamp) : undefined,
      })),
    ),
  // The type comes from the question, as a single post is read without its wrapper. An absent post
  // stays undefined; `readContent` would throw on taking fields from it.
  queryContent: (content_type: getFeedContentListContentType, content_id: string, isSignedIn: boolean) =>
    ObservableUtils.getV2<WireIdea | WireSignal | undefined>(
      service('content'),
      { content_type, content_id },
      undefined,
      isSignedIn,
    ).pipe(map((result) => result && readContent({ type: content_type, result }))),

  // Sends a POST to like and a DELETE to take the like back. Repeating either is harmless to the
  // caller, because the refusal `unchanged` counts as success.
  likeContent: (isLiked: boolean, content_id: string) => toggle(service('like'), isLiked, { content_id }),
  // Uses `post` where likes use `postAgain`, and has no `doneIf`: each refusal reaches the caller.
  postContent: (idea: WireNewIdea): Observable<unknown> => authorized.post(service('content'), idea),
  // Deleting a post that is already gone succeeds with an empty object; other failures are passed
  // on.
  deleteContent: (content_id: string) =>
    authorized.delete(service('content'), { content_id }).pipe(doneIf(FeedRefusal.gone)),

  // The id is part of the path here, so it is encoded: a slash in it would otherwise split the
  // path. A missing count becomes 0.
  queryExpertCounts: (userId: string): Observable<{ likeNum: number; followNum: number }> =>
    ObservableUtils.getV2<{ like_num?: number; follow_num?: number }>(
      `${service('counts')}/${encodeURIComponent(userId)}`,
    ).pipe(map(({ like_num = 0, follow_num = 0 }) => ({ likeNum: like_num, followNum: follow_num }))),
  queryExpertRecord: (userId: string) => contest<WireExpertRecord>('figures', userId),
  // An expert without balances has no `result`, and the default parameter turns that into an empty
  // list.
  queryExpertBalances: (userId: string) =>
    contest<WireExpertBalance[] | undefined>('balances', userId).pipe(map((balances = []) => balances)),

  followExpert: (publisher: string, balance: string) =>
    authorizedBare.post(follow('subscriptions'), { publisher, balance }),
  // Names the expert in the path, with a slash after it, while `followExpert` sends the same id in
  // the body.
  unfollowExpert: (publisher: string) =>
    requestData('DELETE', `${follow('subscriptions')}${encodeURIComponent(publisher)}/`, { prepare: bare }),

  // The zeros stand before the spread, so they remain only where the answer has no value: `{ app:
  // 1 }` becomes `{ app: 1, sms: 0 }`, and no answer at all gives two zeros.
  queryNotifications: (kol_id: string): Observable<WireNotifications> =>
    authorized
      .get<Partial<WireNotifications> | undefined>(service('notifications'), { kol_id })
      .pipe(map((answer) => ({ app: 0, sms: 0, ...answer }))),
  // Changes one kind of notification per request. Both values of `push` go by POST, unlike
  // `toggle`, which picks the method by the new state.
  changeNotifications: (kol_id: string, type: keyof WireNotifications, push: 0 | 1) =>
    authorized.post(service('notifications'), { kol_id, type, push }),
};
