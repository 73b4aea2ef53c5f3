/**
 * The Cookie header by which our own web pages know the user, from the Set-Cookie lines of a sign-in. The service names
 * its own domain; the pages stand on another.
 */
export function sessionCookie(lines: readonly string[], webDomain: string): string {
  const cookie = lines.find((line) => line.startsWith('sid='));
  if (!cookie) return '';
  const parts = cookie.split(';').map((part) => part.trim());
  return parts.map((part) => (/^domain=/i.test(part) ? `Domain=${webDomain}` : part)).join('; ');
}
