import type { Observable } from 'rxjs';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import type { Reader } from '@/lib/common/readers';
import { getHostConfig } from '../host/HostConfig';
import { type AppAction, dispatch, type RootState, type Slice, useAppSelector } from '../store/AppState';
import { requestWithCache } from './requestWithCache';

interface RemoteConfigOptions<K extends keyof RootState> {
  key: K;
  type: string;
  initial: RootState[K];
  storageKey: string;
  path: string;
  /**
   * Reads the fields that the app uses; all others are dropped. A feature that needs more of the file adds its fields
   * here.
   */
  read: Reader<RootState[K]>;
}

const NO_CACHE = { 'Cache-Control': 'no-cache' };

/** Reads a file of the configuration host. */
export const fetchConfigFile = <T>(path: string, params?: object): Observable<T> =>
  ObservableUtils.get<T>(getHostConfig().configHost + path, params, NO_CACHE);

/**
 * A file of the configuration host, held in a slice: first the copy of the last run, then the fresh file. A file that
 * is missing or isn't JSON changes nothing. Every member can be absent; one that can't be read is left out.
 */
export function createRemoteConfig<K extends keyof RootState>(options: RemoteConfigOptions<K>) {
  type Value = RootState[K];
  const { key, type, initial, storageKey, path, read } = options;
  const slice: Slice<Value> = {
    reducer: (state = initial, action: AppAction) => (action.type === type && read(action.data)) || state,
  };
  const change = (value: Value): void => dispatch(type, value);
  const init = (): void => {
    requestWithCache<Value>(storageKey, change, fetchConfigFile<Value>(path)).subscribe({
      next: change,
      error: () => {},
    });
  };
  function useConfig(): Value;
  function useConfig<T>(select: (value: Value) => T): T;
  // biome-ignore lint/correctness/noComponentHookFactories: made once for each file, when its module loads
  function useConfig<T>(select?: (value: Value) => T): Value | T {
    return useAppSelector((state) => (select ? select(state[key]) : state[key]));
  }
  return { slice, change, init, useConfig };
}
