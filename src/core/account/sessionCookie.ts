/** Some systems join all cookies of an answer into one header; an expiry date has a comma too. */
const BETWEEN_COOKIES = /,\s*(?=[^\s;,=]+=)/;

/**
 * The Cookie header by which our own web pages know the user, from the Set-Cookie headers of a sign-in. The service names
 * its own domain; the pages stand on another.
 */
export function sessionCookie(headers: readonly string[], webDomain: string): string {
  const cookies = headers.flatMap((header) => header.split(BETWEEN_COOKIES)).map((cookie) => cookie.trim());
  // One without a value takes back an older one.
  const cookie = cookies.findLast((each) => /^sid=[^;]/.test(each));
  if (!cookie) return '';
  const parts = cookie.split(';').map((part) => part.trim());
  return parts.map((part) => (/^domain=/i.test(part) ? `Domain=${webDomain}` : part)).join('; ');
}
