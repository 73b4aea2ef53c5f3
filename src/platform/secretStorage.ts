import * as SecureStore from 'expo-secure-store';
import type { KeyValueStorage } from './keyValueStorage';

// The keychain is readable after the first unlock, so that a token renewed in the background isn't lost.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

/** Storage for tokens and session cookies: the phone's keychain or keystore. */
export const secretStorage: Omit<KeyValueStorage, 'getAllKeys'> = {
  getItem: (key) => SecureStore.getItemAsync(key, options),
  setItem: (key, value) => SecureStore.setItemAsync(key, value, options),
  removeItem: (key) => SecureStore.deleteItemAsync(key, options),
};
