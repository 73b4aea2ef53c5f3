import { hmac as keyedHash } from '@noble/hashes/hmac.js';
import { sha256, sha512 } from '@noble/hashes/sha2.js';
import { bytesToHex, randomBytes, utf8ToBytes } from '@noble/hashes/utils.js';

const HASHES = { SHA256: sha256, SHA512: sha512 };

const latin1 = (bytes: Uint8Array): string => String.fromCharCode(...bytes);

const ENCODINGS: Record<string, (bytes: Uint8Array) => string> = {
  base64: (bytes) => btoa(latin1(bytes)),
  hex: bytesToHex,
  binary: latin1,
};

/** Keyed hash (HMAC) of a text; plain bytes when `encoding` is empty. */
export function hmac(text: string, key: string, algorithm = 'sha256', encoding = 'base64'): string | Uint8Array {
  const hash = HASHES[algorithm.toUpperCase() as keyof typeof HASHES];
  if (!hash) throw new Error(`unknown hash ${algorithm}`);
  const digest = keyedHash(hash, utf8ToBytes(key), utf8ToBytes(text));
  if (!encoding) return digest;
  const encode = ENCODINGS[encoding.toLowerCase()];
  if (!encode) throw new Error(`unknown encoding ${encoding}`);
  return encode(digest);
}

export const capitalize = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

/** Turns stateCheckBalance into state_check_balance. Texts in capitals stay. */
export function unCamelCase(text: string): string {
  if (/^[A-Z\d_]+$/.test(text)) return text;
  return text
    .replace(/([a-z\d])([A-Z])/g, '$1_$2')
    .replace(/([A-Z\d])([A-Z][a-z])/g, '$1_$2')
    .toLowerCase();
}

/** Letters and digits without those that are easily confused. */
const ALPHABET = 'ABCDEFGHJKMNPRSTUWXYZabcdefhijkmnprstwxyz2345678';

export function random32String(): string {
  let text = '';
  while (text.length < 32) {
    // Bytes above the last full round of the alphabet would make its first characters more likely.
    const usable = [...randomBytes(32)].filter((byte) => byte < 256 - (256 % ALPHABET.length));
    text += usable.map((byte) => ALPHABET[byte % ALPHABET.length]).join('');
  }
  return text.slice(0, 32);
}
