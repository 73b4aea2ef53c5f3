/*
 * Signs users in, or registers them, by an identity from Apple or Google. A first call checks the
 * provider's token and swaps it for a random one, which the other two calls exchange for the
 * identity. An identity belongs to the account whose `identities` set holds its id.
 */
import { servicePath } from '../../src/lib/common/wireHosts';
import { type Account, accountName, isEmail, recordPassword } from '../accounts';
import { textField } from '../fields';
import { addOperation, finished } from '../operations';
import { Refusal, type Service } from '../service';
import { randomText } from '../signIns';
import { confirmUser, readDevice, vouch } from './signIn';

const PATH = servicePath('accountServiceHost');

const IDENTITY_REFUSED = -101300;
/** The address belongs to an account with a password: its user signs in with that. */
const EMAIL_HAS_ACCOUNT = -101304;

interface Identity {
  /** Provider and e-mail address, such as "google:EMAIL". */
  readonly id: string;
  readonly email: string;
}

/** Signing in through Apple or Google. Here their tokens are "sandbox-apple:EMAIL" and "sandbox-google:EMAIL". */
export const thirdAccounts: Service = (routes, exchange) => {
  const { accounts } = exchange;
  // Verified identities by the random token that `verify` gave out. A reset of the exchange
  // empties it, after which old tokens are refused.
  const identities = new Map<string, Identity>();
  exchange.onReset(() => identities.clear());

  routes.post(`${PATH}/third_account/verify`, ({ body }) => {
    const identity = readIdentity(textField(body, 'type'), textField(body, 'token'));
    const isBound = userOf(identity) !== undefined;
    // An identity that is bound already passes, though its address has an account. Otherwise the
    // address must be free, and no token is given out if it isn't.
    if (!isBound && accounts.byName(identity.email)) {
      throw new Refusal(EMAIL_HAS_ACCOUNT, 'There is an account with this address already');
    }
    const token = randomText();
    identities.set(token, identity);
    return finished({ has_bound: isBound, user_exist: isBound, biz_token: token, email: identity.email });
  });

  addOperation(routes, exchange, `${PATH}/third_account/auth`, function* (call) {
    const account = userOf(verified(textField(call.body, 'token')));
    if (!account) throw new Refusal(IDENTITY_REFUSED, 'No account belongs to this identity');
    // Has to finish before `vouch`, which signs the user in.
    yield* confirmUser(exchange, account, readDevice(call), '3rd_login');
    return vouch(exchange, account, call);
  });

  routes.post(`${PATH}/third_account/register`, (call) => {
    const identity = verified(textField(call.body, 'token'));
    const known = userOf(identity);
    // A repeated registration signs in to the existing account instead of opening a second one.
    if (known) return finished(vouch(exchange, known, call));
    const number = accounts.nextNumber();
    const account = exchange.openAccount(number, {
      email: identity.email,
      phone: '',
      master: 'email',
      // Nobody knows this password: the user chooses one with the first reset.
      password: recordPassword(number.userId, randomText()),
    });
    // Binds the identity. Without this `userOf` would not find the account, and the next `verify`
    // would refuse the address as taken.
    account.identities.add(identity.id);
    return finished(vouch(exchange, account, call));
  });

  function verified(token: string): Identity {
    const identity = identities.get(token);
    if (!identity) throw new Refusal(IDENTITY_REFUSED, 'The identity has to be verified first');
    return identity;
  }

  function userOf({ id }: Identity): Account | undefined {
    return accounts.all().find((account) => account.identities.has(id));
  }
};

function readIdentity(provider: string, token: string): Identity {
  // Splits at the first colon and keeps the rest whole: "sandbox-google:EMAIL" gives
  // "sandbox-google" and EMAIL. Without a colon the address is empty.
  const [issuer, email = ''] = token.split(/:(.*)/s);
  const known =
    ['apple', 'google'].includes(provider) && issuer === `sandbox-${provider}` && isEmail(accountName(email));
  // The issuer has to fit the stated provider, so type "google" with a token of "sandbox-apple" is
  // refused.
  if (!known) throw new Refusal(IDENTITY_REFUSED, 'The identity token is not valid');
  return { id: `${provider}:${accountName(email)}`, email: accountName(email) };
}
