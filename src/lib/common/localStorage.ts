import { concat, defer, from, map, type Observable, of, switchMap, tap } from 'rxjs';
import { getTradeDependencyInstance } from './dependency';

/** The library's access to the app's stored settings. */
export const getLocalStorage = () => ({
  get: (key: string, fallback = ''): Observable<string> =>
    defer(() =>
      from(
        getTradeDependencyInstance()
          .getLocalStorage()
          .getItem(key)
          .catch(() => null),
      ),
    ).pipe(map((text) => text ?? fallback)),
  set: (key: string, text: string): void => {
    // Failing to store a setting is worth no error: the next start shows its default.
    getTradeDependencyInstance()
      .getLocalStorage()
      .setItem(key, text)
      .catch(() => {});
  },
});

export const EXPIRED_TYPE = { NEVER: 'never' } as const;

export interface CacheDescriptor<T> {
  /** Owner of the value: a key id, a user id, or "common_data" for everybody. */
  keyId?: string;
  dataKey: string;
  expireTime?: typeof EXPIRED_TYPE.NEVER;
  refresh: () => Observable<T>;
  /** A value that the caller still has, shown in place of the stored one. */
  memoryCache?: () => Observable<T | undefined>;
}

type CacheName = Pick<CacheDescriptor<unknown>, 'keyId' | 'dataKey'>;

const PREFIX = 'data_cache:';

// `keyId` and `dataKey` are encoded, so that one user's value can never be found under another user's name.
const cacheKey = ({ keyId = '', dataKey }: CacheName): string =>
  `${PREFIX}${encodeURIComponent(keyId)}:${encodeURIComponent(dataKey)}`;

/** Whether a stored value belongs to a user. Such values are removed at sign-out. */
export const isCacheOfUser = (key: string): boolean =>
  key.startsWith(PREFIX) && !key.startsWith(`${PREFIX}common_data:`);

function readStored<T>(descriptor: CacheDescriptor<T>): Observable<T | undefined> {
  return getLocalStorage()
    .get(cacheKey(descriptor))
    .pipe(
      map((text) => {
        try {
          return text ? (JSON.parse(text).value as T) : undefined;
        } catch {
          return undefined;
        }
      }),
    );
}

export const getDataWithoutCache = <T>(descriptor: CacheDescriptor<T>): Observable<T> => defer(descriptor.refresh);

/** Removes a stored answer that no longer holds, such as the balance from before a purchase. */
export const forgetCached = (name: CacheName): Promise<void> =>
  getTradeDependencyInstance()
    .getLocalStorage()
    .removeItem(cacheKey(name))
    .catch(() => {});

/** Stores an answer. Where there is no room for it, the old answer is removed, because it is out of date. */
function store<T>(descriptor: CacheDescriptor<T>, value: T): void {
  getTradeDependencyInstance()
    .getLocalStorage()
    .setItem(cacheKey(descriptor), JSON.stringify({ value }))
    .catch(() => forgetCached(descriptor));
}

/** The stored answer at once, if there is one, then a fresh one. */
export function getDataWithCache<T>(descriptor: CacheDescriptor<T>): Observable<T> {
  const kept = (descriptor.memoryCache?.() ?? of(undefined)).pipe(
    switchMap((held) => (held === undefined ? readStored(descriptor) : of(held))),
    switchMap((value) => (value === undefined ? [] : [value])),
  );
  const fresh = getDataWithoutCache(descriptor).pipe(tap((value) => store(descriptor, value)));
  return concat(kept, fresh);
}
