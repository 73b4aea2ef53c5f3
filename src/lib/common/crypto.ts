import type { hmac } from './hmac';
import { loadedStream, loadOnce } from './loadOnce';

export type Hmac = typeof hmac;

/** What signs requests. It comes with the first that is signed. */
export const hmacStream = loadedStream(async () => (await import('./hmac')).hmac);

/** What opens the keys of trades, and signs with them: before somebody presses for one. */
export const loadTradeCryptography = loadOnce(() => Promise.all([import('./apiSecret'), import('./hmac')]));

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';

/** 32 random characters, each one of 64. */
export function random32String(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(32));
  return Array.from(bytes, (byte) => LETTERS[byte % LETTERS.length]).join('');
}

/** A UUID of version 4, which services take as the id of an operation. `crypto.randomUUID` is missing on phones. */
export function randomUuid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  const hex = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  const variant = '89ab'[Number(bytes[8]) % 4];
  return [hex.slice(0, 8), hex.slice(8, 12), `4${hex.slice(13, 16)}`, variant + hex.slice(17, 20), hex.slice(20)].join(
    '-',
  );
}
