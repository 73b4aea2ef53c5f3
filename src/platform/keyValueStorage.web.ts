import AsyncStorage from '@react-native-async-storage/async-storage';
import type { KeyValueStorage } from './keyValueStorage';

export type { KeyValueStorage };

export const keyValueStorage: KeyValueStorage = AsyncStorage;

/** Storage for one signed-in user. It survives a reload and ends with the tab, so two tabs can hold two users. */
export const sessionStore: KeyValueStorage = {
  getItem: async (key) => window.sessionStorage.getItem(key),
  setItem: async (key, value) => window.sessionStorage.setItem(key, value),
  removeItem: async (key) => window.sessionStorage.removeItem(key),
  getAllKeys: async () => Object.keys(window.sessionStorage),
};
