import { cbc } from '@noble/ciphers/aes.js';
import { base64ToBytes } from './base64';

// This module loads when it is first needed (import()), not at the start of the app.

/**
 * Decrypts a trading secret. The token service encrypts it with AES-256-CBC, under the random secret that was sent with
 * the request.
 */
export function decryptApiSecret(encrypted: string, secret: string): string {
  const key = new TextEncoder().encode(secret);
  return new TextDecoder().decode(cbc(key, key.slice(0, 16)).decrypt(base64ToBytes(encrypted)));
}
