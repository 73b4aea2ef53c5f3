import { cbc } from '@noble/ciphers/aes.js';
import { base64ToBytes } from './base64';

// Loaded with the first trading tokens (import()): nobody needs it before.

/** The token service encrypts secrets with AES-256-CBC under the random secret of the exchange. */
export function decryptApiSecret(encrypted: string, secret: string): string {
  const key = new TextEncoder().encode(secret);
  return new TextDecoder().decode(cbc(key, key.slice(0, 16)).decrypt(base64ToBytes(encrypted)));
}
