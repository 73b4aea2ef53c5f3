/*
 * Sends verification codes and manages an account's authenticator. Binding is an operation in
 * several steps: the user confirms by email or SMS, receives a new secret, and proves with a code
 * from it that the secret was stored; then it becomes the account's authenticator. Until that
 * moment the secret is kept apart in `newAuthenticator`, where the `codes` command finds it for
 * tests. Unbinding takes a single request with a valid code and restricts the account afterwards.
 */
import { servicePath } from '../../src/lib/common/wireHosts';
import { ACCESS_REFUSED } from '../../src/lib/common/wireRefusals';
import { accountName } from '../accounts';
import type { Addresses, Channel } from '../codes';
import { confirm } from '../confirmation';
import { CommandRefused } from '../exchange';
import { optionalText, textField, UnfitField } from '../fields';
import { addOperation, ask, finished } from '../operations';
import { type Call, Refusal, type Service } from '../service';
import { authenticatorCode, isAuthenticatorCode, newAuthenticatorSecret } from '../totp';
import { restrict } from './withdrawLimits';

const PATH = servicePath('accountServiceHost');

const CODE_WRONG = -4209;
const UNBIND_CODE_WRONG = -30203;
const ALREADY_BOUND = -29200;

/** Verification codes on request, and the authenticator. */
export const verification: Service = (routes, exchange) => {
  const { accounts, signIns, codes, clock } = exchange;

  routes.post(`${PATH}/mfa/txn/v1/send_verify_code`, (call) => ({
    code_id: codes.send(readChannel(call), whoAsks(call), textField(call.body, 'usage')),
  }));

  /** Addresses of the user who asks for a code: signed in, or with a sign-in, sign-up or reset that has begun. */
  function whoAsks({ headers }: Call): Addresses {
    const token = (headers.authorization ?? '').replace(/^Bearer /, '');
    // The token of a signed-in user is tried first, then that of an unfinished sign-in, sign-up or
    // reset, whose user has no access token yet.
    const asker = signIns.accountOf(token) ?? codes.askerOf(token);
    if (!asker) throw new Refusal(ACCESS_REFUSED, 'Codes go to known users only');
    return asker;
  }

  routes.post(`${PATH}/otp/query`, ({ headers, body }) => {
    // One client sends the token in the header, the other in the body.
    const token = optionalText(body, 'access_token') || (headers.authorization ?? '').replace(/^Bearer /, '');
    const account = signIns.accountOf(token);
    if (!account) throw new Refusal(ACCESS_REFUSED, 'The access token is missing or no longer valid');
    return finished({ type: account.authenticator ? 'bound' : 'not_bound' });
  });

  addOperation(
    routes,
    exchange,
    `${PATH}/otp/bind_v2`,
    function* ({ account }) {
      // Called twice: at the start, to spare the user the confirmation, and again before the
      // secret is stored.
      const refuseBound = () => {
        if (account.authenticator) throw new Refusal(ALREADY_BOUND, 'There is an authenticator already');
      };
      refuseBound();
      const { email, phone } = account;
      // An account with an email confirms by it, even if it has a phone too; SMS is for those
      // without one.
      yield* confirm(exchange, { usage: 'bind_otp', kinds: [email ? 'email_code' : 'sms_code'], email, phone });
      const key = newAuthenticatorSecret();
      // Stored before the question is asked, so that the `codes` command can compute the code that
      // the user needs to answer it.
      account.newAuthenticator = key;
      yield* ask({ require: ['verify_otp'], data: { key } }, (answer) => {
        if (isAuthenticatorCode(key, optionalText(answer, 'otp_code'), clock.now())) return;
        throw new Refusal(CODE_WRONG, 'The authenticator code is wrong');
      });
      // An authenticator may have been bound from another device meanwhile: its owner counts on it.
      refuseBound();
      account.authenticator = key;
      return {};
    },
    { tokens: 'access' },
  );

  routes.post(
    `${PATH}/otp/unbind`,
    ({ account, body }) => {
      const code = textField(body, 'otp_code');
      // An account without an authenticator gets the same refusal as a wrong code.
      if (!account.authenticator || !isAuthenticatorCode(account.authenticator, code, clock.now())) {
        throw new Refusal(UNBIND_CODE_WRONG, 'The authenticator code is wrong');
      }
      account.authenticator = undefined;
      // The `codes` command prefers this field, so it would go on giving codes of the removed
      // secret if only the other were cleared.
      account.newAuthenticator = undefined;
      restrict(exchange, account, 'unbind_otp');
      return finished({});
    },
    { tokens: 'access' },
  );

  exchange.command('codes', (body) => {
    const name = accountName(textField(body, 'account'));
    const code = codes.lastFor(name);
    const account = accounts.byName(name);
    const secret = account?.newAuthenticator ?? account?.authenticator;
    // Refuses when neither a code nor an account exists. A code alone is enough, since someone
    // signing up has no account yet; whatever is missing is answered as null.
    if (!code && !account) throw new CommandRefused(`Nothing was sent to ${name}`);
    return { code: code ?? null, authenticatorCode: secret ? authenticatorCode(secret, clock.now()) : null };
  });
};

function readChannel({ body }: Call): Channel {
  const type = textField(body, 'type');
  // The comparisons narrow the text to `Channel`, so the return needs no cast. They are exact:
  // "SMS" is refused.
  if (type !== 'email' && type !== 'sms' && type !== 'voice') throw new UnfitField('type', '"email", "sms" or "voice"');
  return type;
}
