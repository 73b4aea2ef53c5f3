const ALLOWED = 'TEST_MESSAGES';
const TOKEN = 'TEST_MESSAGES_TOKEN';

/** Whether this browser plays a phone that takes messages: only in the test build, once the user has allowed them. */
export const takesTestMessages = (): boolean =>
  process.env.EXPO_PUBLIC_USE_BETA === '1' && localStorage.getItem(ALLOWED) !== null;

export const allowTestMessages = (): void => localStorage.setItem(ALLOWED, '1');

/** The token by which the exchange reaches this browser. It stays when the page is closed. */
export function testToken(): string {
  const token = localStorage.getItem(TOKEN) ?? `browser-${crypto.randomUUID()}`;
  localStorage.setItem(TOKEN, token);
  return token;
}
