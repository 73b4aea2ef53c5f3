import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { MINUTE } from '@/lib/common/durations';
import { IDENTITY_PATHS } from '../../src/lib/account/wireIdentity';
import { servicePath } from '../../src/lib/common/wireHosts';
import { accountName, isPasswordOf } from '../accounts';
import { optionalText, textField } from '../fields';
import { type Call, Refusal, Reply, type Service } from '../service';
import { randomText } from '../signIns';
import { restrict } from './withdrawLimits';

const PATH = servicePath('accountWebHost');
const PAGE = join(__dirname, '..', 'pages', 'authenticatorReset.html');
const USAGE = 'reset_otp';

const REFUSED = -8209;
const NOTHING_TO_RESET = -1;

/** Time that people need to review a request. */
export const REVIEW_MS = MINUTE;

/** The web page for users who have lost their authenticator, and the review that follows. */
export const authenticatorReset: Service = (routes, exchange) => {
  const { accounts, codes, clock } = exchange;

  routes.get(
    `${PATH}/ResetSecurityAccount`,
    () => new Reply(readFileSync(PAGE), { 'content-type': 'text/html; charset=utf-8' }),
    { plain: true },
  );

  routes.post(
    `${PATH}/authenticator_reset/code`,
    (call) => {
      const { account, address } = userOf(call);
      return { code_id: codes.send(address === account.phone ? 'sms' : 'email', account, USAGE) };
    },
    { bare: true },
  );

  routes.post(
    `${PATH}/authenticator_reset`,
    (call) => {
      const { account, address } = userOf(call);
      codes.check(optionalText(call.body, 'code_id'), address, USAGE, optionalText(call.body, 'code'));
      if (!account.authenticator) throw new Refusal(NOTHING_TO_RESET, 'This account has no authenticator');
      const lost = account.authenticator;
      clock.after(REVIEW_MS, () => {
        // The user may have found the authenticator, and bound another in its place.
        if (account.authenticator !== lost) return;
        account.authenticator = undefined;
        restrict(exchange, account, 'admin_unbind_otp');
      });
      return {};
    },
    { bare: true },
  );

  // Web pages that want to see the user's face ask the app for a check, and the app asks the vendor: nobody looks at
  // the face here.
  const faceToken = servicePath('accountServiceHost') + IDENTITY_PATHS.resetOtpToken;
  routes.get(faceToken, () => ({ token: randomText() }), { tokens: 'access' });

  /**
   * User whose authenticator is lost. The request may come without a password: a user who has lost that too can't
   * choose a new one without a code of the lost authenticator.
   */
  function userOf({ body }: Call) {
    const address = accountName(textField(body, 'account'));
    const password = optionalText(body, 'password');
    const account = accounts.byName(address);
    if (account && (!password || isPasswordOf(account, password))) return { account, address };
    throw new Refusal(REFUSED, 'The account or the password is wrong');
  }
};
