import AsyncStorage from '@react-native-async-storage/async-storage';

export interface KeyValueStorage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  getAllKeys(): Promise<readonly string[]>;
}

/** Storage for settings and caches. */
export const keyValueStorage: KeyValueStorage = AsyncStorage;

/** Storage for the data of one signed-in user: on phones that of the whole app, in a browser that of one tab. */
export const sessionStore: KeyValueStorage = AsyncStorage;
