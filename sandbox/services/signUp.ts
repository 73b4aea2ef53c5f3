/*
 * Registers new accounts and resets forgotten passwords. Both are generators that pause at
 * `yield*` until the user has answered, first with confirmation codes and then with a new
 * password. A failed check throws a Refusal. Registration ends with the user signed in, while a
 * reset ends the account's sign-ins and restricts the account.
 */
import { generateSalt } from 'secure-remote-password/client';
import { servicePath } from '../../src/lib/common/wireHosts';
import { TEST_ACCOUNT_KEY } from '../../src/lib/common/wireTestKeys';
import { accountName, isEmail, isPhone, type PasswordRecord } from '../accounts';
import { type CodeKind, confirm } from '../confirmation';
import { textField } from '../fields';
import { addOperation, ask, type Steps } from '../operations';
import { readNewPassword } from '../passwords';
import { Refusal, type Service } from '../service';
import { NO_ACCOUNT, vouch } from './signIn';
import { restrict } from './withdrawLimits';

const PATH = servicePath('accountServiceHost');

const EMAIL_REFUSED = -3300;
const PHONE_REFUSED = -3301;
const ACCOUNT_EXISTS = -2003;

export const signUp: Service = (routes, exchange) => {
  const { accounts, signIns, passwords } = exchange;

  addOperation(routes, exchange, `${PATH}/account/register_v2`, function* (call) {
    const isByEmail = textField(call.body, 'account_type') === 'email';
    const name = accountName(textField(call.body, 'account'));
    if (isByEmail && !isEmail(name)) throw new Refusal(EMAIL_REFUSED, 'This e-mail address is not accepted');
    if (!isByEmail && !isPhone(name)) throw new Refusal(PHONE_REFUSED, 'This phone number is not accepted');
    // Checked before the first step, so that a taken name fails before a code is asked for.
    refuseTaken(name);

    // Drawn before the steps because the password step already needs `userId`; the account is
    // later opened under the same number.
    const number = accounts.nextNumber();
    const addresses = isByEmail ? { email: name, phone: '' } : { email: '', phone: name };
    const kind = isByEmail ? 'email_code' : 'sms_code';
    yield* confirm(exchange, { usage: 'register', kinds: [kind], ...addresses });
    const password = yield* choosePassword(number.userId, { key: TEST_ACCOUNT_KEY, key_ver: '1' });

    // Someone else may have taken the name while this user was typing.
    refuseTaken(name);
    // No `yield*` stands between the second name check and this call, so no other registration can
    // slip in between.
    const account = exchange.openAccount(number, {
      ...addresses,
      master: isByEmail ? 'email' : 'phone',
      password,
    });
    return vouch(exchange, account, call);
  });

  addOperation(routes, exchange, `${PATH}/account/forget_password_v2`, function* (call) {
    const account = accounts.byName(textField(call.body, 'account'));
    if (!account) throw new Refusal(NO_ACCOUNT, 'There is no such account');
    const { email, phone, authenticator } = account;
    // An account with an e-mail address and an authenticator needs `email_code` and `verify_otp`;
    // one with just a phone needs `sms_code`.
    const kinds: CodeKind[] = [email ? 'email_code' : 'sms_code'];
    if (authenticator) kinds.push('verify_otp');
    yield* confirm(exchange, { usage: 'forget_password', kinds, email, phone, authenticator });
    // The assignment and the lines below run once the answer is in, so a reset abandoned earlier
    // leaves password and sign-ins untouched.
    account.password = yield* choosePassword(account.userId);
    passwords.unlock(account);
    signIns.endAll(account);
    restrict(exchange, account, 'change_password');
    return {};
  });

  function refuseTaken(name: string): void {
    if (accounts.byName(name)) throw new Refusal(ACCOUNT_EXISTS, 'There is an account with this name already');
  }
};

/** Asks for a new password. Without a `key` in the step, the app takes the one that it was built with. */
function* choosePassword(userId: string, key: Readonly<Record<string, string>> = {}): Steps<PasswordRecord> {
  // The salt sent with the step must also be the one that reads the answer, since the secret
  // depends on it.
  const salt = generateSalt();
  const step = { require: ['password_secret'], data: { user_id: userId, salt, ...key } };
  return yield* ask(step, (answer) => readNewPassword(salt, textField(answer, 'password_secret')));
}
