import { WEB_SIGN_IN_SCHEME } from '@/lib/account/wireWebSignIn';
import { digestOf } from '@/lib/common/digest';
import { now } from '@/lib/common/serverTime';

type Code = { id: string } | 'expired' | 'invalid';

const CHECK_LENGTH = 8;

/**
 * Reads a code of the form "SCHEME://HOST/ID?t=SECONDS&v=CHECK". The system's own `URL` can't: it refuses the
 * underscore in the scheme.
 */
export function readWebSignInCode(text: string): Code {
  const [address = '', query = ''] = text.split(/\?(.*)/s);
  if (!address.startsWith(WEB_SIGN_IN_SCHEME)) return 'invalid';
  const members = new URLSearchParams(query);
  const [checked = ''] = text.split('&v');
  if (members.get('v') !== digestOf(checked).slice(-CHECK_LENGTH)) return 'invalid';
  const end = Number(members.get('t') || Number.NaN);
  // The services' clock counts, since that of the phone may be wrong.
  if (!(now() / 1000 < end)) return 'expired';
  const [, id] = address.slice(WEB_SIGN_IN_SCHEME.length).split('/');
  return id ? { id } : 'invalid';
}
