import { base64ToBytes, bytesToBase64 } from './base64';
import { modularPower } from './modularPower';

// RSA encryption (PKCS#1 v1.5) is written out in this file because it takes one page of code, while packages for it are
// larger than the rest of the request layer.

/** An element of a public key. */
interface Element {
  tag: number;
  content: Uint8Array;
  rest: Uint8Array;
}

/** Reads the first element of DER data. `rest` is what follows it. */
function readElement(der: Uint8Array): Element {
  const [tag = 0, first = 0] = der;
  const lengthBytes = first & 0x80 ? first & 0x7f : 0;
  const start = 2 + lengthBytes;
  const length = lengthBytes ? der.slice(2, start).reduce((sum, byte) => sum * 256 + byte, 0) : first;
  if (der.length < start + length) throw new Error('The public key is cut off');
  return { tag, content: der.subarray(start, start + length), rest: der.subarray(start + length) };
}

const BIT_STRING = 3;

const toNumber = (bytes: Uint8Array): bigint =>
  BigInt(`0x${Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')}`);

function readPublicKey(pem: string): { modulus: bigint; exponent: bigint; size: number } {
  const body = pem.replace(/-----[^-]+-----|\s/g, '');
  const algorithm = readElement(readElement(base64ToBytes(body)).content);
  const key = readElement(algorithm.rest);
  if (key.tag !== BIT_STRING) throw new Error('This is no public key');
  // A bit string starts with the number of its unused bits, which is always 0 here.
  const modulus = readElement(readElement(key.content.subarray(1)).content);
  const exponent = readElement(modulus.rest);
  const digits = modulus.content[0] === 0 ? modulus.content.subarray(1) : modulus.content;
  return { modulus: toNumber(digits), exponent: toNumber(exponent.content), size: digits.length };
}

function randomNonZero(count: number): Uint8Array {
  const bytes = crypto.getRandomValues(new Uint8Array(count));
  while (bytes.includes(0)) {
    const at = bytes.indexOf(0);
    bytes[at] = crypto.getRandomValues(new Uint8Array(1))[0] ?? 0;
  }
  return bytes;
}

const FRAME = 11;

/** Encrypts a text and answers it in base64. A key of 2048 bits takes up to 245 bytes. */
export function encryptWithRSAKey(publicKey: string, text: string): string {
  const { modulus, exponent, size } = readPublicKey(publicKey);
  const message = new TextEncoder().encode(text);
  if (message.length > size - FRAME) throw new Error('The text is too long for the key');
  const block = new Uint8Array(size);
  block.set([0, 2]);
  block.set(randomNonZero(size - message.length - 3), 2);
  block.set(message, size - message.length);
  const encrypted = modularPower(toNumber(block), exponent, modulus)
    .toString(16)
    .padStart(size * 2, '0');
  const bytes = encrypted.match(/../g)?.map((byte) => Number(`0x${byte}`)) ?? [];
  return bytesToBase64(bytes);
}

/**
 * Encrypts a text of any length in pieces that fit the key: 245 bytes for 2048 bits, 501 for 4096. The length counts
 * characters, so the text must be plain ASCII.
 */
export const encryptInPieces = (publicKey: string, text: string, length: 245 | 501): string =>
  (text.match(new RegExp(`[^]{1,${length}}`, 'g')) ?? [])
    .map((piece) => encryptWithRSAKey(publicKey, piece))
    .join('|||');
