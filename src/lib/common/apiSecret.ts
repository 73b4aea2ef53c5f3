import { cbc } from '@noble/ciphers/aes.js';

// Loaded with the first trading tokens (import()): nobody needs it before.

const base64ToBytes = (text: string): Uint8Array => Uint8Array.from(atob(text), (char) => char.charCodeAt(0));

/** The token service encrypts secrets with AES-256-CBC under the random secret of the exchange. */
export function decryptApiSecret(encrypted: string, secret: string): string {
  const key = new TextEncoder().encode(secret);
  return new TextDecoder().decode(cbc(key, key.slice(0, 16)).decrypt(base64ToBytes(encrypted)));
}
