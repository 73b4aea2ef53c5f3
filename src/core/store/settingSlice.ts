import { LocalStorageManager } from '../storage/LocalStorageManager';
import { type AppAction, dispatch, type Slice } from './AppState';

interface SettingOptions<T> {
  type: string;
  initial: T;
  storageKey: string;
  /** Reads the stored text. Answers the default when nothing is stored. */
  read: (stored: string | null) => T;
  isSame?: (a: T, b: T) => boolean;
  /** Adds the members that an older version or a caller left out. */
  repair?: (value: T) => T;
}

const textOf = (value: unknown): string => (typeof value === 'string' ? value : JSON.stringify(value));

/** Whether two records have equal members. Lists in them count as equal only when they are the same list. */
export const sameMembers = <T extends object>(a: T, b: T): boolean =>
  (Object.keys({ ...a, ...b }) as (keyof T)[]).every((key) => a[key] === b[key]);

/** Reads a stored record over its defaults: an older version may have stored fewer members. */
export const storedRecord =
  <T extends object>(defaults: T) =>
  (stored: string | null): T => {
    try {
      return { ...defaults, ...JSON.parse(stored ?? '{}') };
    } catch {
      return defaults;
    }
  };

/**
 * A choice of the user that stays on the device: its slice, a function that changes it, and one that reads it at the
 * start.
 */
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
