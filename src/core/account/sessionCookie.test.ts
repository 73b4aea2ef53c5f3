/*
 * Feeds `sessionCookie` differently packed headers and expects the `sid` cookie with its domain
 * replaced, or an empty string.
 */
import { sessionCookie } from './sessionCookie';

const sid = 'sid=abc; Domain=api.test; Expires=Wed, 30 Dec 2026 10:00:00 GMT; HttpOnly';
const found = 'sid=abc; Domain=web.test; Expires=Wed, 30 Dec 2026 10:00:00 GMT; HttpOnly';

// The comma after "Thu" must not split a cookie, and `xsid` must not pass for `sid`.
it.each([
  ['alone', [sid], found],
  ['in a header of its own', ['lang=en; Path=/', sid], found],
  ['among others in one header', [`lang=en; Expires=Thu, 31 Dec 2026 10:00:00 GMT, ${sid}, x=1`], found],
  ['after an older one was taken back', [`sid=; Max-Age=0, ${sid}`], found],
  ['not at all', ['side=1', 'xsid=2'], ''],
])('finds the session %s', (_, headers, cookie) => {
  expect(sessionCookie(headers, 'web.test')).toBe(cookie);
});
