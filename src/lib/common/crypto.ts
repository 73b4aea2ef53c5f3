import { hmac as keyedDigest } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToBase64 } from './base64';

const encoder = new TextEncoder();

/** HMAC-SHA256 of a text under a key, in base64. */
export const hmac = (text: string, key: string): string =>
  bytesToBase64(keyedDigest(sha256, encoder.encode(key), encoder.encode(text)));

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';

/** 32 random characters, each one of 64. */
export function random32String(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(32));
  return Array.from(bytes, (byte) => LETTERS[byte % LETTERS.length]).join('');
}
