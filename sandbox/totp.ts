import { createHmac, randomBytes } from 'node:crypto';

const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567';
const STEP_MS = 30_000;

export function newAuthenticatorSecret(): string {
  return Array.from(randomBytes(32), (byte) => ALPHABET.charAt(byte % 32)).join('');
}

/** Code that an authenticator with this secret shows at a time. */
export function authenticatorCode(secret: string, time: number): string {
  const counter = Buffer.alloc(8);
  counter.writeBigUInt64BE(BigInt(Math.floor(time / STEP_MS)));
  const digest = createHmac('sha1', fromBase32(secret)).update(counter).digest();
  const offset = digest.readUInt8(digest.length - 1) & 15;
  const number = digest.readUInt32BE(offset) & 0x7fffffff;
  return String(number % 1_000_000).padStart(6, '0');
}

/** Whether a code is right. The code before and the one after count too: people type slowly and their clocks differ. */
export function isAuthenticatorCode(secret: string, code: string, now: number): boolean {
  return [0, -STEP_MS, STEP_MS].some((shift) => authenticatorCode(secret, now + shift) === code);
}

function fromBase32(text: string): Buffer {
  const bits = Array.from(text, (letter) => ALPHABET.indexOf(letter).toString(2).padStart(5, '0')).join('');
  return Buffer.from((bits.match(/.{8}/g) ?? []).map((byte) => Number.parseInt(byte, 2)));
}
