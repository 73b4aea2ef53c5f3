import type { hmac } from './hmac';
import { loadedStream } from './loadOnce';

export type Hmac = typeof hmac;

/** What signs requests. It comes with the first that is signed. */
export const hmacStream = loadedStream(async () => (await import('./hmac')).hmac);

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';

/** 32 random characters, each one of 64. */
export function random32String(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(32));
  return Array.from(bytes, (byte) => LETTERS[byte % LETTERS.length]).join('');
}
