import { useEffect } from 'react';
import { map, type Observable, type Subscription } from 'rxjs';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { anything, expecting, flag, listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { followAccount } from '../account/accountFollowers';
import { requestWithCache } from '../config/requestWithCache';
import { getHostConfig } from '../host/HostConfig';
import { usePageFocused } from '../PageFocusManager';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { type AppAction, dispatch, type Slice, useAppSelector } from '../store/AppState';

declare module '../store/AppState' {
  interface RootState {
    tradeFollow: TradeFollow;
  }
}

const readPublishers = listOf(
  recordOf(
    {
      user_id: text,
      display_name: text,
      /** Name of the expert's photo on the avatar host. */
      display_image: text,
      /** When the expert joined, in milliseconds. */
      create_time: number,
      requirements: listOf(recordOf({ require_type: text, require_value: text }, 'require_type', 'require_value')),
      publish_type: text,
      show_statistics: flag,
      /** Other places where users can reach the expert, unchecked: `contactsOf` reads them. */
      contacts: anything,
    },
    'user_id',
  ),
);
type Publisher = ReadBy<typeof readPublishers>[number];

/** An expert whose posts and bots users can follow. */
export interface TradePublisher extends Publisher {
  /** Whether the signed-in user follows the expert. */
  followed: boolean;
}

export interface TradeFollow {
  publisherList: readonly TradePublisher[];
  /** User ids of the experts that the signed-in user follows. */
  followedList: readonly string[];
}

const PUBLISHERS = 'TYPE_UPDATE_TRADE_PUBLISHER_LIST';
const FOLLOWED = 'TYPE_UPDATE_FOLLOWED_PUBLISHER';
const FOLLOW = 'TYPE_ADD_FOLLOWED_PUBLISHER';
const UNFOLLOW = 'TYPE_REMOVE_FOLLOWED_PUBLISHER';

const PUBLISHERS_KEY = 'cache_follow_publishers';

const NOBODY: TradeFollow = { publisherList: [], followedList: [] };

interface Lists extends Omit<TradeFollow, 'publisherList'> {
  publisherList: readonly Publisher[];
}

/** Applies an action to the lists. Data in another form, from a service or a stored copy, changes nothing. */
function change(state: TradeFollow, { type, data }: AppAction): Lists {
  const { followedList } = state;
  switch (type) {
    case PUBLISHERS:
      return { ...state, publisherList: readPublishers(data) ?? state.publisherList };
    case FOLLOWED:
      return { ...state, followedList: listOf(text)(data) ?? followedList };
    case FOLLOW:
      return followedList.includes(data as string)
        ? state
        : { ...state, followedList: [...followedList, data as string] };
    case UNFOLLOW:
      return followedList.includes(data as string)
        ? { ...state, followedList: followedList.filter((id) => id !== data) }
        : state;
    default:
      return state;
  }
}

export const tradeFollowSlice: Slice<TradeFollow> = {
  reducer: (state = NOBODY, action) => {
    const { publisherList, followedList } = change(state, action);
    if (publisherList === state.publisherList && followedList === state.followedList) return state;
    const marked = publisherList.map((each) => ({ ...each, followed: followedList.includes(each.user_id) }));
    return { publisherList: marked, followedList };
  },
  afterUpdate: ({ next, previous }) => {
    if (next.followedList === previous.followedList) return;
    void LocalStorageManager.setObject(LocalStorageKey.KEY_FOLLOWED_EXPERTS, { data: next.followedList });
  },
};

export const useTradeFollow = (): TradeFollow => useAppSelector((state) => state.tradeFollow);
/** The expert with this user id; nothing for other users, and nothing until the experts are known. */
export const useTradePublisher = (userId: string | undefined): TradePublisher | undefined =>
  useAppSelector(({ tradeFollow }) => tradeFollow.publisherList.find(({ user_id }) => user_id === userId));
/** Whether the signed-in user is an expert; nothing before the experts are known. */
export const useIsExpert = (): boolean | undefined =>
  useAppSelector(({ accountInfo: { userId }, tradeFollow: { publisherList } }) =>
    publisherList.length > 0 ? publisherList.some(({ user_id }) => user_id === userId) : undefined,
  );
export const addFollowedPublisher = (userId: string): void => changeFollowed(FOLLOW, userId);
export const removeFollowedPublisher = (userId: string): void => changeFollowed(UNFOLLOW, userId);

const service = (path: string): string => `${getHostConfig().tradeServiceHost}/follow/${path}/`;

/** Loads all experts, and the list of those that the signed-in user follows. */
export function initTradePublisherList(): void {
  followAccount({ userChanged: ({ userId }) => (userId ? initMyFollowedList() : clearMyFollowedList()) });
  loadPublishers();
}

let publishers: Subscription | undefined;

/** Asks for all experts until they come. */
export function loadPublishers(): void {
  const show = (list: unknown): void => dispatch(PUBLISHERS, list);
  const request = requestWithRetry(() => ObservableUtils.get(service('publishers')), { name: 'request_publishers' });
  publishers?.unsubscribe();
  publishers = requestWithCache(PUBLISHERS_KEY, show, request).subscribe(show);
}

/**
 * All experts. The list is read again whenever the page comes to the front, since experts change their name and photo.
 */
export function useExperts(): readonly TradePublisher[] {
  const isFocused = usePageFocused();
  useEffect(() => {
    if (isFocused) loadPublishers();
  }, [isFocused]);
  return useTradeFollow().publisherList;
}

const readSubscriptions = listOf(recordOf({ publisher: text }, 'publisher'));

/** Reads the user ids of the experts that the signed-in user follows now. */
export const requestFollowed = (): Observable<string[]> =>
  ObservableUtils.get(service('subscriptions'), undefined, undefined, true).pipe(
    map((list) => expecting(readSubscriptions)(list ?? []).map(({ publisher }) => publisher)),
  );

let loading: Subscription | undefined;

const showFollowed = (list: string[]): void => dispatch(FOLLOWED, list);
const followedNow = () => requestWithRetry(requestFollowed, { maxRetryCount: 3, name: '/follow/subscriptions/' });

function load(lists: Observable<string[]>): void {
  loading?.unsubscribe();
  loading = lists.subscribe({ next: showFollowed, error: () => {} });
}

/** Loads the list of experts that the signed-in user follows. After a failure the list of the last run stays. */
export const initMyFollowedList = (): void =>
  load(requestWithCache(LocalStorageKey.KEY_FOLLOWED_EXPERTS, showFollowed, followedNow()));

/**
 * Follows or unfollows an expert. A list that is still on its way doesn't hold the change yet, so it is requested
 * again.
 */
function changeFollowed(type: string, userId: string): void {
  dispatch(type, userId);
  if (loading && !loading.closed) load(followedNow());
}

export function clearMyFollowedList(): void {
  loading?.unsubscribe();
  dispatch(FOLLOWED, []);
}
