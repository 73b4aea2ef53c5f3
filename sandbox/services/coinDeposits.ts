/*
 * Lets accounts lend coins, take them back and collect interest, and shows them their positions,
 * interest and records. The routes share the deposits of the current trading state and keep
 * nothing themselves. An operation is posted under an id that the client chooses, and a GET on the
 * same path finds its record by that id. A sandbox command can make an account's operations slow
 * or failing, so that clients can be tried against both.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import {
  FUND_REFUSALS,
  type WireDepositCoin,
  type WireDepositPosition,
  type WireInterest,
  type WireInterestSum,
} from '@/lib/trade/wireDeposits';
import { DEPOSIT_PATHS } from '@/lib/trade/wirePaths';
import { textField, UnfitField } from '../fields';
import { type Call, Refusal, type Service } from '../service';
import { decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import { type DepositType, LENT_COINS } from '../trading/deposits';

/**
 * Pairs a key of DEPOSIT_PATHS with the type that the deposits know. The loop at the end makes a
 * POST and a GET route from each pair, so a new operation needs an entry here and a path there.
 */
const OPERATIONS = [
  ['invest', 'INVEST'],
  ['redeem', 'REDEEM'],
  ['collect', 'COLLECT'],
] as const;
const SMALLEST = new SafeDecimal('0.00000001');

/** Coins that users lend out for interest, which waits until they collect it. */
export const coinDeposits: Service = (routes, exchange) => {
  const service = servicePath('FMHost');
  // Looked up at each use instead of once, so that a request works on the trading state that the
  // exchange has at that moment.
  const deposits = () => tradingOf(exchange).deposits;
  const tokens = { tokens: 'accessAndSpot' } as const;
  // Picks the caller's own entries, narrowed to the coins of the query if it names any, and takes
  // the user id out of them. "BTC,ETH" leaves two coins, and no `coin` leaves them all. Lists that
  // hold entries of several users must pass through here before they are answered.
  const own = <T extends { userId: string; coin: string }>(list: readonly T[], { account, query }: Call) => {
    // Splitting an empty text gives one empty string. Unless that is dropped, it would count as a
    // wanted coin, and the list would come out empty instead of whole.
    const coins = (query.coin ?? '').split(',').filter(Boolean);
    const isWanted = ({ userId, coin }: T) => userId === account.userId && (coins.length === 0 || coins.includes(coin));
    return list.filter(isWanted).map(({ userId, ...record }) => record);
  };

  // A coin can be lent only while its room holds the least amount: with a least of 0.01 and 0.005
  // of room left, `can_invest` is false. Redeeming has no such limit, so its remaining quota is
  // shown as the full one.
  routes.get(
    service + DEPOSIT_PATHS.coins,
    ({ query }) => ({
      coins: Object.entries(LENT_COINS)
        .filter(([coin]) => !query.coin || coin === query.coin)
        .map(
          ([coin, { interest, least, quota }]): WireDepositCoin => ({
            coin,
            can_invest: deposits().room(coin).gte(least),
            can_redeem: true,
            daily_interest: interest,
            invest_quota: quota,
            left_invest_quota: deposits().room(coin).toString(),
            min_invest: least,
            redeem_quota: quota,
            left_redeem_quota: quota,
            min_redeem: least,
          }),
        ),
    }),
    tokens,
  );
  // Coins of which the account has nothing are left out instead of being shown with zeros.
  routes.get(
    service + DEPOSIT_PATHS.positions,
    ({ account: { userId } }): WireDepositPosition[] =>
      Object.keys(LENT_COINS)
        .filter((coin) => deposits().total(userId, coin).gt(0))
        .map((coin) => ({
          coin,
          total: deposits().total(userId, coin).toString(),
          hold: deposits().hold(userId, coin).toString(),
        })),
    tokens,
  );
  routes.get(
    service + DEPOSIT_PATHS.interestSums,
    (call): WireInterestSum[] => {
      const interests = own(deposits().interests, call);
      // Only coins with an interest entry of this account appear, once each, in the order of their
      // first entry.
      return [...new Set(interests.map(({ coin }) => coin))].map((coin) => {
        // Adds up one coin's entries of one kind. The sums are made with decimals, since adding
        // the amounts as floating point numbers could leave rounding errors.
        const sum = (action: WireInterest['action']) => {
          const counting = interests.filter((interest) => interest.coin === coin && interest.action === action);
          return SafeDecimal.sum(counting.map(({ amount }) => amount)).toString();
        };
        const amount = deposits().waiting(call.account.userId, coin).toString();
        return { coin, amount, granted: sum('GRANT'), collected: sum('COLLECT') };
      });
    },
    tokens,
  );
  routes.get(
    service + DEPOSIT_PATHS.records,
    // Collected interest has a list of its own.
    (call) => ({ records: own(deposits().records, call).filter(({ deposit_type }) => deposit_type !== 'COLLECT') }),
    tokens,
  );
  routes.get(service + DEPOSIT_PATHS.interests, (call) => ({ interests: own(deposits().interests, call) }), tokens);

  /**
   * Makes an account's next `operations` "slow" or "failing". With "done" they go as usual again, and slow ones end.
   */
  exchange.command('fund', (body) => {
    const { userId } = exchange.accountFor(body);
    const operations = textField(body, 'operations');
    if (operations === 'slow' || operations === 'failing') {
      deposits().troubles.set(userId, operations);
    } else if (operations === 'done') {
      deposits().troubles.delete(userId);
      deposits().hurry(userId);
    } else {
      throw new UnfitField('operations', '"slow", "failing" or "done"');
    }
    return { operations };
  });

  for (const [name, type] of OPERATIONS) {
    routes.post(
      service + DEPOSIT_PATHS[name],
      ({ account: { userId }, body }) => {
        const coin = textField(body, 'coin');
        const amount = decimal(body, 'amount');
        const least = LENT_COINS[coin]?.least;
        // Also catches coins that aren't lent: they have no entry, so `least` is undefined. This
        // has to come before the comparison, which needs a value.
        if (!least) throw new UnfitField('coin', Object.keys(LENT_COINS).join(', '));
        if (amount.lt(leastOf(type, least, deposits().total(userId, coin)))) {
          throw new Refusal(FUND_REFUSALS.amount, `${least} ${coin} at least`);
        }
        // The answer is empty, so a client learns what became of the operation by asking for the
        // record of this id.
        deposits().order(type, textField(body, 'client_deposit_id'), { userId, coin, amount });
        return {};
      },
      tokens,
    );
    routes.get(
      service + DEPOSIT_PATHS[name],
      (call) => {
        const id = call.query.client_deposit_id;
        // Searches the caller's own records only, so an id of another user is refused like one
        // that doesn't exist. Unlike the list of records, this finds collections too.
        const record = own(deposits().records, call).find(({ client_deposit_id }) => client_deposit_id === id);
        if (!record) throw new Refusal(FUND_REFUSALS.unknownRecord, 'There is no such record');
        return record;
      },
      tokens,
    );
  }
};

/**
 * Smallest amount of an operation. Interest can always be collected, and users can always take out all that they have
 * left.
 */
function leastOf(type: DepositType, least: string, total: SafeDecimal): SafeDecimal {
  if (type === 'COLLECT') return SMALLEST;
  // With a least of 0.01, somebody who has 5 must redeem 0.01 or more, while somebody with 0.004
  // left can redeem just that. If nothing is left, SMALLEST keeps the limit above zero, so an
  // amount of 0 doesn't pass.
  return type === 'REDEEM' ? SafeDecimal.max(SMALLEST, SafeDecimal.min(least, total)) : new SafeDecimal(least);
}
