/*
 * Pays rewards out of the house's balance and lists them to the user who got them. The command
 * does the booking and then records the reward; the route only reads those records.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { BALANCE_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Account } from '../accounts';
import { textField } from '../fields';
import type { Service } from '../service';
import { decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import { HOUSE } from '../trading/matching';

const KIND = 'grant_reward';

/** Coins that the exchange gives away. */
export const rewards: Service = (routes, exchange) => {
  const given = new WeakMap<Account, object[]>();
  const of = (account: Account) => given.get(account) ?? [];

  /** Gives `{amount, coin}` to an account. */
  exchange.command('rewards', (body) => {
    const account = exchange.accountFor(body);
    const coin = textField(body, 'coin');
    const amount = decimal(body, 'amount');
    const trading = tradingOf(exchange);
    // The coins come from the house's account in the ledger, so the reward is a transfer between
    // two holders.
    trading.ledger.move(HOUSE, account.userId, coin, amount);
    // The payment is also noted in dollars at the present price: 2 coins at 50 dollars count as
    // 100.
    trading.worths.notePayment(account.userId, trading.dollarPrice(coin).mul(amount));
    const reward = { coin, amount: amount.toString(), status: 'COMPLETED', create_time: exchange.clock.now() };
    // New rewards go in front, so the list runs from newest to oldest.
    given.set(account, [{ ...reward, payment_type: KIND, direction: 'IN', address: '', remarks: '' }, ...of(account)]);
    return {};
  });

  routes.get(
    servicePath('balanceApiHost') + BALANCE_SERVICE_PATHS.grants,
    ({ account, query }) => ({ list: query.payment_type === KIND ? of(account) : [] }),
    { tokens: 'access' },
  );
};
