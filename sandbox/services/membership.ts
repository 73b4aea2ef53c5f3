/*
 * Gives every user the same fee level, and remembers per account whether the quiz was passed: a
 * POST sets the mark that a GET on the same path reads.
 */
import { servicePath } from '../../src/lib/common/wireHosts';
import type { Account } from '../accounts';
import type { Service } from '../service';
import { MAKER_FEE } from '../trading/orders';

const REBATES = servicePath('rebateHost');
const TRADE = servicePath('tradeServiceHost');

/** Fee levels of users, and whether they have passed the quiz on leveraged tokens. */
export const membership: Service = (routes) => {
  // Keyed by the account object, not its id, so a new object for the same user starts without the
  // mark.
  const passedQuiz = new WeakSet<Account>();

  routes.get(
    `${REBATES}/vip/`,
    () => ({
      vip: 0,
      realtime_btc_amount: '0',
      realtime_usdt_amount: '0',
      coin_fee_rate: MAKER_FEE,
      leverage_fee_rate: '0.001',
    }),
    { tokens: 'access' },
  );

  routes.get(`${TRADE}/orders/risk_knowledge/`, ({ account }) => ({ passed: passedQuiz.has(account) }), {
    tokens: 'access',
  });

  routes.post(
    `${TRADE}/orders/risk_knowledge/`,
    ({ account }) => {
      passedQuiz.add(account);
      return { passed: true };
    },
    { tokens: 'access' },
  );
};
