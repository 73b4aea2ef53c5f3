import type { hmac } from './hmac';
import { loadedStream, loadOnce } from './loadOnce';

export type Hmac = typeof hmac;

/** The function that signs requests. It loads with the first signed request. */
export const hmacStream = loadedStream(async () => (await import('./hmac')).hmac);

/** Loads the code that decrypts trading secrets and signs orders, before the user presses a button that needs it. */
export const loadTradeCryptography = loadOnce(() => Promise.all([import('./apiSecret'), import('./hmac')]));

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';

/** A random text of 32 characters, each one of 64. */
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
