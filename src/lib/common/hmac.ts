import { hmac as keyedDigest } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToBase64 } from './base64';

const encoder = new TextEncoder();

/** HMAC-SHA256 of a text under a key, in base64. */
export const hmac = (text: string, key: string): string =>
  bytesToBase64(keyedDigest(sha256, encoder.encode(key), encoder.encode(text)));
