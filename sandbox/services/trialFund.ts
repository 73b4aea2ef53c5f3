/*
 * Pays an account a fixed amount of BTC once its application is accepted. An application moves the
 * state from APPLICABLE to APPLYING, and a timer on the sandbox clock then sets the verdict. The
 * routes read the state from one map; a second map, filled by the `trialFund` command, overrides
 * the usual verdict.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { HOST_PATHS, servicePath } from '@/lib/common/wireHosts';
import type { Account } from '../accounts';
import { UnfitField } from '../fields';
import type { Service } from '../service';
import { tradingOf } from '../trading/current';
import { HOUSE } from '../trading/matching';

/** Amount that is paid: enough for the bot that the fund's page leads to. */
const FUND = { coin: 'BTC', amount: '0.02' };
const VERIFIED = 2;
const WORK_MS = 1000;

const STATES = ['APPLICABLE', 'APPLYING', 'PAID', 'REJECTED'] as const;
type State = (typeof STATES)[number];

/** Bitcoin to try a bot with: verified users who apply for it are paid a little later. */
export const trialFund: Service = (routes, exchange) => {
  const states = new WeakMap<Account, State>();
  /** Results of applications, where a command wants something else than usual. */
  const verdicts = new WeakMap<Account, State>();
  const newer = `${HOST_PATHS.balanceApiHost[0]}/v2/trial_fund`;
  const tokens = { tokens: 'accessAndSpot' } as const;
  // Accounts without an entry haven't applied yet, so nothing has to be set up for a new account.
  const stateOf = (account: Account): State => states.get(account) ?? 'APPLICABLE';

  exchange.command('trialFund', (body) => {
    const verdict = STATES.find((state) => state === body.verdict);
    if (!verdict) throw new UnfitField('verdict', STATES.join(', '));
    verdicts.set(exchange.accountFor(body), verdict);
    return {};
  });

  routes.get(
    `${servicePath('balanceApiHost')}/trial_fund/`,
    ({ account }) => ({
      strategies:
        stateOf(account) === 'PAID'
          ? [{ coin: FUND.coin, init_balance: FUND.amount, used: false, balance: { strategy_id: account.uid } }]
          : [],
    }),
    tokens,
  );
  routes.get(newer, ({ account }) => ({ application_status: stateOf(account) }), tokens);
  routes.post(
    `${newer}/apply`,
    ({ account }) => {
      // Applying again in another state just returns that state, so a repeated request can't cause
      // a second payment.
      if (stateOf(account) === 'APPLICABLE') {
        // The verdict is fixed now, not when the timer fires: a command or a new KYC level during
        // that second comes too late.
        const verdict = verdicts.get(account) ?? (account.kycLevel === VERIFIED ? 'PAID' : 'REJECTED');
        states.set(account, 'APPLYING');
        exchange.clock.after(WORK_MS, () => settle(account, verdict));
      }
      return { status: stateOf(account) };
    },
    tokens,
  );

  function settle(account: Account, verdict: State): void {
    states.set(account, verdict);
    if (verdict !== 'PAID') return;
    const trading = tradingOf(exchange);
    const amount = new SafeDecimal(FUND.amount);
    // The coins come from the house's balance, so the ledger's totals stay the same. The payment
    // is also noted in dollars: at a price of 60000, 0.02 BTC counts as 1200.
    trading.ledger.move(HOUSE, account.userId, FUND.coin, amount);
    trading.worths.notePayment(account.userId, trading.dollarPrice(FUND.coin).mul(amount));
  }
};
