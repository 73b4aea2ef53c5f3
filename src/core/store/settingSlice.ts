import { LocalStorageManager } from '../storage/LocalStorageManager';
import { type AppAction, dispatch, type Slice } from './AppState';

interface SettingOptions<T> {
  type: string;
  initial: T;
  storageKey: string;
  /** What the stored text says, or the default. */
  read: (stored: string | null) => T;
  isSame?: (a: T, b: T) => boolean;
  /** Completes what older versions stored or callers left out. */
  repair?: (value: T) => T;
}

const textOf = (value: unknown): string => (typeof value === 'string' ? value : JSON.stringify(value));

/** Members compare one by one; lists among them as the same list. */
export const sameMembers = <T extends object>(a: T, b: T): boolean =>
  (Object.keys({ ...a, ...b }) as (keyof T)[]).every((key) => a[key] === b[key]);

/** Reads stored JSON over its defaults: an older version stored fewer members. */
export const storedRecord =
  <T extends object>(defaults: T) =>
  (stored: string | null): T => {
    try {
      return { ...defaults, ...JSON.parse(stored ?? '{}') };
    } catch {
      return defaults;
    }
  };

/** One choice of the user that outlives the run: a slice, how to change it, and how to read it at the start. */
export function createSetting<T>(options: SettingOptions<T>) {
  const { type, initial, storageKey, read, isSame = Object.is, repair = (value: T) => value } = options;
  const slice: Slice<T> = {
    reducer: (state = initial, action: AppAction) => {
      if (action.type !== type || isSame(state, action.data as T)) return state;
      return repair(action.data as T);
    },
    afterUpdate: ({ next, previous }) => {
      if (next !== previous) void LocalStorageManager.set(storageKey, textOf(next));
    },
  };
  const change = (value: T): void => dispatch(type, value);
  const init = (): void => {
    LocalStorageManager.get(storageKey).subscribe((stored) => change(read(stored)));
  };
  return { slice, change, init };
}
