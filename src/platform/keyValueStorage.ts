import AsyncStorage from '@react-native-async-storage/async-storage';

export interface KeyValueStorage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  getAllKeys(): Promise<readonly string[]>;
}

/** Settings and caches. */
export const keyValueStorage: KeyValueStorage = AsyncStorage;

/** What belongs to one signed-in use of the app: the whole phone, or one tab of a browser. */
export const sessionStore: KeyValueStorage = AsyncStorage;
