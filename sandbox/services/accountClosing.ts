import { servicePath } from '../../src/lib/common/wireHosts';
import type { Account } from '../accounts';
import { type CodeKind, confirm } from '../confirmation';
import { expertsOf } from '../experts/Experts';
import { DOCUMENT } from '../identityGate';
import { addOperation } from '../operations';
import { Refusal, type Service } from '../service';
import { tradingOf } from '../trading/current';
import { worthOf } from '../trading/worth';

/** Smallest worth in US dollars for which a withdrawal is worthwhile. An account with this much can't be closed. */
const WORTH_WITHDRAWING = 11;
const STILL_USED = -14401;
const WRONG_DOCUMENT = -14400;

/** Closes an account that is empty, or almost: the user loses the few dollars that may be left in it. */
export const accountClosing: Service = (routes, exchange) => {
  const refuseUsed = ({ userId }: Account) => {
    const trading = tradingOf(exchange);
    if (trading.botsOf(userId).some(({ isRunning }) => isRunning)) throw new Refusal(STILL_USED, 'Bots are running');
    if (trading.ordersOf(userId).some(({ status }) => status === 'open')) {
      throw new Refusal(STILL_USED, 'Orders are open');
    }
    if (worthOf(trading, userId).total.gte(WORTH_WITHDRAWING)) {
      throw new Refusal(STILL_USED, 'There is money in the account');
    }
  };

  addOperation(
    routes,
    exchange,
    `${servicePath('accountServiceHost')}/account/close_user`,
    function* ({ account }) {
      refuseUsed(account);
      if (account.kycLevel === 2) {
        const { doc_number } = yield { require: ['verify_kyc'], data: {} };
        if (doc_number !== DOCUMENT.docNumber) throw new Refusal(WRONG_DOCUMENT, 'The document has another number');
      }
      const { email, phone, authenticator } = account;
      const kinds: CodeKind[] = [email ? 'email_code' : 'sms_code'];
      if (authenticator) kinds.push('verify_otp');
      yield* confirm(exchange, { usage: 'close_user', kinds, email, phone, authenticator });
      // A bot or an order may have begun meanwhile.
      refuseUsed(account);
      exchange.signIns.endAll(account);
      exchange.accounts.remove(account);
      expertsOf(exchange).dismiss(account.userId);
      return {};
    },
    { tokens: 'access' },
  );
};
