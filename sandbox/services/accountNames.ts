/*
 * Binds an e-mail address or phone number to an account and unbinds it again. Both operations are
 * generators that check the request, hand over to `confirm` for two codes, and change the account
 * only after that. As other requests can come in between, each repeats its check once the codes
 * are confirmed.
 */
import { servicePath } from '../../src/lib/common/wireHosts';
import { type Account, accountName, isEmail, isPhone } from '../accounts';
import { type CodeKind, confirm } from '../confirmation';
import { textField, UnfitField } from '../fields';
import { addOperation } from '../operations';
import { type Call, Refusal, type Service } from '../service';

const PATH = servicePath('accountServiceHost');

const NAME_TAKEN = -13100;
const NAME_REFUSED = { email: -3300, phone: -3301 };
const NOT_BOUND = -10207;

type NameKind = 'email' | 'phone';
const OTHER = { email: 'phone', phone: 'email' } as const;
const CODES: Record<NameKind, CodeKind> = { email: 'email_code', phone: 'sms_code' };

/**
 * E-mail address and phone number with which a user signs in: one of them or both. Each change also needs a code of the
 * other one or of the authenticator.
 */
export const accountNames: Service = (routes, exchange) => {
  const { accounts } = exchange;

  addOperation(
    routes,
    exchange,
    `${PATH}/account/account_bind`,
    function* (call) {
      const { account } = call;
      const kind = readKind(call);
      const name = accountName(textField(call.body, 'account'));
      const isFit = kind === 'email' ? isEmail(name) : isPhone(name);
      if (!isFit) throw new Refusal(NAME_REFUSED[kind], 'This address or number is not accepted');
      const refuseTaken = () => {
        // An account that has a name of this kind can't replace it by binding another; the old one
        // has to be unbound first.
        if (account[kind] || accounts.byName(name)) throw new Refusal(NAME_TAKEN, 'It belongs to an account already');
      };
      refuseTaken();
      const { email, phone, authenticator } = account;
      // Binding a phone number takes `sms_code` and `verify_otp` with an authenticator, or
      // `sms_code` and `email_code` without one.
      const second = authenticator ? 'verify_otp' : CODES[OTHER[kind]];
      const kinds = [CODES[kind], second];
      // `[kind]: name` has to follow `email` and `phone`: it overrides the account's own empty
      // field, so that the code belongs to the new name.
      yield* confirm(exchange, { usage: 'account_bind', kinds, email, phone, [kind]: name, authenticator });
      // Somebody else may have taken the address or number meanwhile.
      refuseTaken();
      account[kind] = name;
      return {};
    },
    { tokens: 'access' },
  );

  addOperation(
    routes,
    exchange,
    `${PATH}/account/account_unbind`,
    function* (call) {
      const { account } = call;
      const kind = readKind(call);
      const other = OTHER[kind];
      // Reads the account afresh on each call, so the second call notices a name or an
      // authenticator that went in the meantime.
      const refuseMissing = () => {
        const { authenticator } = account;
        if (account[kind] !== accountName(textField(call.body, 'account')) || !account[other] || !authenticator) {
          throw new Refusal(NOT_BOUND, 'Only one of two names can go, and only beside an authenticator');
        }
      };
      refuseMissing();
      yield* confirm(exchange, {
        ...addressesOf(account),
        usage: 'account_unbind',
        kinds: [CODES[other], 'verify_otp'],
      });
      refuseMissing();
      // An empty name counts as none, so another one of this kind can be bound later. The name
      // that stays becomes the master, as the old master may be the one that went.
      account[kind] = '';
      account.master = other;
      return {};
    },
    { tokens: 'access' },
  );
};

const addressesOf = ({ email, phone, authenticator }: Account) => ({ email, phone, authenticator });

function readKind({ body }: Call): NameKind {
  const type = textField(body, 'account_type');
  if (type !== 'email' && type !== 'phone_number') throw new UnfitField('account_type', '"email" or "phone_number"');
  // The result doubles as the name of the account's field, which is why "phone_number" turns into
  // "phone".
  return type === 'email' ? 'email' : 'phone';
}
