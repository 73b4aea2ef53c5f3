/**
 * Matches the comma between two cookies: some systems join all cookies of an answer into one header. The comma in an
 * expiry date doesn't match.
 */
const BETWEEN_COOKIES = /,\s*(?=[^\s;,=]+=)/;

/**
 * Makes the Cookie header for our own web pages out of the Set-Cookie headers of a sign-in. The cookie names the
 * service's domain, which is replaced by that of the pages.
 */
export function sessionCookie(headers: readonly string[], webDomain: string): string {
  const cookies = headers.flatMap((header) => header.split(BETWEEN_COOKIES)).map((cookie) => cookie.trim());
  // A cookie without a value only cancels an older one.
  const cookie = cookies.findLast((each) => /^sid=[^;]/.test(each));
  if (!cookie) return '';
  const parts = cookie.split(';').map((part) => part.trim());
  return parts.map((part) => (/^domain=/i.test(part) ? `Domain=${webDomain}` : part)).join('; ');
}
