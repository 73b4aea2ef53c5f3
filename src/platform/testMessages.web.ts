const ALLOWED = 'TEST_MESSAGES';
const TOKEN = 'TEST_MESSAGES_TOKEN';

/** Whether this browser plays a phone that takes messages: in the test build, once somebody has allowed them. */
export const takesTestMessages = (): boolean =>
  process.env.EXPO_PUBLIC_USE_BETA === '1' && localStorage.getItem(ALLOWED) !== null;

export const allowTestMessages = (): void => localStorage.setItem(ALLOWED, '1');

/** By which the exchange reaches this browser; it stays when the page is closed. */
export function testToken(): string {
  const token = localStorage.getItem(TOKEN) ?? `browser-${crypto.randomUUID()}`;
  localStorage.setItem(TOKEN, token);
  return token;
}
