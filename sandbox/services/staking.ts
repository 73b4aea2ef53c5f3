/*
 * Serves staking products, a user's stakes and profits, and the requests to stake, redeem, claim
 * and renew. The handlers check and convert the input, while the stakes object of the current
 * trading holds the state and makes the changes. Amounts leave as decimal text. Days are counted
 * from whole multiples of DAY on the exchange's clock, so profit times fall on day boundaries and
 * not a full day after a request.
 */
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import {
  STAKING_ACCOUNT,
  STAKING_PATHS,
  StakingOpType,
  type WireActiveStake,
  type WireActiveStakes,
  type WirePredictedProfit,
  type WireStakingBalance,
  type WireStakingOperation,
  type WireStakingPage,
  type WireStakingProduct,
  type WireStakingProductDetail,
  type WireUnclaimedProfit,
} from '@/lib/earn/wireStaking';
import { textField, UnfitField, wholeNumber } from '../fields';
import { wholeNumberOf } from '../pages';
import type { Call, Service } from '../service';
import { decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import { bonusOf, rateOf, type StakingProduct } from '../trading/staking/products';
import { LEAST_PENALTY, type Operation, type Stake } from '../trading/staking/stakes';
import type { Trading } from '../trading/trading';

const PAGE = 10;
const PRODUCT_QUOTA = '1000000';
const { ISSUE_PROFIT, CLAIM_PROFIT } = StakingOpType;
const PROFITS: readonly string[] = [ISSUE_PROFIT, CLAIM_PROFIT];

/** Staking: coins that users lock for a while, or until they call them back. */
export const staking: Service = (routes, exchange) => {
  const host = servicePath('stakingHost');
  const trading = () => tradingOf(exchange);
  const stakes = () => trading().stakes;
  const access = { tokens: 'access' } as const;

  // Ids are compared as text, since a query carries text while a body may carry a number. An
  // unknown or missing id is refused, so callers can count on a product.
  const productOf = (id: unknown): StakingProduct => {
    const product = stakes().products.find((each) => String(each.id) === String(id));
    if (!product) throw new UnfitField('product_id', 'that of a product');
    return product;
  };

  routes.get(host + STAKING_PATHS.products, () =>
    stakes().products.map((product) => productRecord(product, exchange.clock.now())),
  );
  routes.get(
    host + STAKING_PATHS.product,
    ({ account: { userId }, query }) => detailRecord(trading(), userId, productOf(query.product_id)),
    access,
  );
  routes.get(host + STAKING_PATHS.balance, (call) => balanceRecord(trading(), call), { tokens: 'spot' });
  routes.get(
    host + STAKING_PATHS.quota,
    ({ account: { userId } }) => ({
      products: stakes().products.map((product) => ({
        product_id: product.id,
        product_quota_available: product.isSoldOut ? '0' : PRODUCT_QUOTA,
        user_quota_available: String(stakes().room(userId, product)),
      })),
    }),
    access,
  );
  routes.get(
    host + STAKING_PATHS.profitSum,
    ({ account: { userId }, query }) => {
      const product = productOf(query.product_id);
      // Without `from` or `to` that side of the period is open. Both bounds are inclusive.
      const [from, to] = [Number(query.from) || 0, Number(query.to) || Number.POSITIVE_INFINITY];
      const operations = stakes()
        .operationsOf(userId, product)
        .filter(({ type, at }) => type === query.op_type && at >= from && at <= to);
      const sum = SafeDecimal.sum(operations.map(({ amount }) => amount));
      return { product_id: product.id, coin: product.coin, amount: String(sum) };
    },
    access,
  );
  routes.get(
    host + STAKING_PATHS.nextProfit,
    ({ query }) => {
      // Called just to refuse an unknown product; the time below is the same for all products.
      productOf(query.product_id);
      const now = exchange.clock.now();
      // The start of the next day: at 10.25 days the answer is 11 days. Exactly on a boundary it
      // is the following one, so the time lies in the future.
      return { stake_time: now - (now % DAY) + DAY };
    },
    access,
  );
  routes.get(
    host + STAKING_PATHS.active,
    ({ account: { userId }, query }): WireActiveStakes => {
      const own = stakes()
        .of(userId)
        .filter(({ product }) => !query.product_id || product === productOf(query.product_id));
      // Copied first because `reverse` works in place and would turn around the filtered list
      // itself.
      const sorted = query.order === 'asc' ? [...own].reverse() : own;
      // The row count is that of the whole list, not of the page, so the app can tell how many
      // stakes there are.
      return { rows: pageOf(sorted, query, stakeRecord).rows, pagination: { total_rows: sorted.length } };
    },
    access,
  );
  routes.get(
    host + STAKING_PATHS.unclaimed,
    ({ account: { userId }, query }): WireUnclaimedProfit => {
      const product = productOf(query.product_id);
      const amount = stakes().unclaimedOf(userId, product);
      // Nothing to claim gives an empty object instead of a zero amount.
      return amount.gt(0) ? { coin: product.coin, amount: String(amount) } : {};
    },
    access,
  );
  routes.get(
    host + STAKING_PATHS.predicted,
    ({ account: { userId }, query }): WirePredictedProfit => {
      const amount = stakes().expected(userId, productOf(query.product_id));
      const now = exchange.clock.now();
      return amount.gt(0) ? { amount: String(amount), expected_time: now - (now % DAY) + DAY } : {};
    },
    access,
  );
  // Two routes share one handler. PROFITS splits the operations, so each one shows up in exactly
  // one of the two lists.
  for (const [path, isWanted] of [
    [STAKING_PATHS.profits, ({ type }: Operation) => PROFITS.includes(type)],
    [STAKING_PATHS.transactions, ({ type }: Operation) => !PROFITS.includes(type)],
  ] as const) {
    routes.get(
      host + path,
      ({ account: { userId }, query }): WireStakingPage<WireStakingOperation> => {
        const own = stakes().operationsOf(userId, productOf(query.product_id)).filter(isWanted);
        // Narrows the route's own list further. Asking the transactions for a profit type
        // therefore gives no rows.
        const wanted = own.filter(({ type }) => !query.op_type || type === query.op_type);
        return pageOf(wanted, query, operationRecord);
      },
      access,
    );
  }

  routes.post(
    host + STAKING_PATHS.stake,
    ({ account: { userId }, body }) => {
      const product = productOf(body.product_id);
      const amount = decimal(body, 'amount');
      if (amount.lt(product.least)) throw new UnfitField('amount', `${product.least} ${product.coin} at least`);
      // Only a literal `true` counts, and a product without lock days does not repeat even when
      // asked to, as it has no end at which to start over.
      const repeats = body.repeat === true && product.days > 0;
      stakes().stake(textField(body, 'unique_id'), { userId, product, amount, repeats });
      return {};
    },
    access,
  );
  routes.post(
    host + STAKING_PATHS.redeem,
    ({ account: { userId }, body }) => {
      if (wholeNumber(body, 'account_id') !== STAKING_ACCOUNT) throw new UnfitField('account_id', 'that of the stake');
      // Passed on as a function, so the look-up and the amount check happen when `redeem` calls
      // it, not before.
      const stake = () => {
        const found = stakes().find(userId, textField(body, 'unstake_id'));
        // A stake is redeemed whole: for a stake of 100, an amount of 40 is refused. The numbers
        // are compared, not their texts, so "100.0" is fine.
        if (!found.amount.eq(decimal(body, 'amount'))) throw new UnfitField('amount', 'all of the stake');
        return found;
      };
      stakes().redeem(textField(body, 'unique_id'), { userId, stake });
      return {};
    },
    access,
  );
  routes.post(
    host + STAKING_PATHS.claim,
    ({ account: { userId }, body }) => {
      const product = productOf(body.product_id);
      stakes().claim(textField(body, 'unique_id'), { userId, product, amount: decimal(body, 'amount') });
      return { coin: product.coin };
    },
    access,
  );
  // Looks among the stakes of the calling user, for the two routes that name a stake in their
  // path.
  const stakeOf = ({ account, params }: Call) => stakes().find(account.userId, params.id ?? '');
  routes.get(
    `${host}${STAKING_PATHS.stake}/:id`,
    (call) => {
      const stake = stakeOf(call);
      return { ...stakeRecord(stake), penalty: String(stakes().penalty(stake)) };
    },
    access,
  );
  routes.post(
    `${host}${STAKING_PATHS.stake}/:id`,
    (call) => {
      const stake = stakeOf(call);
      stakes().renew(stake, call.body.repeat === true);
      // Read after `renew`, so the answer shows what the stake now holds rather than what was
      // asked for.
      return { repeat: stake.repeats };
    },
    access,
  );
};

const productRecord = (product: StakingProduct, now: number): WireStakingProduct => {
  // Without a bonus the extra rate is "0" and both times stay undefined, which leaves out
  // `promoted_duration` below.
  const { rate = '0', from, until } = bonusOf(product, now) ?? {};
  return {
    product_id: product.id,
    coin: product.coin,
    lock_days: product.days,
    apr: rateOf(product),
    extra_apr: rate,
    ...(from !== undefined && until !== undefined && { promoted_duration: { from_ts: from, to_ts: until } }),
  };
};

/**
 * Shows the times as if the user staked now. At 10.5 days, a product of 30 days starts at 11,
 * issues its first profit at 12 and ends at 41. A product without lock days has no end time and a
 * least penalty of "0".
 */
function detailRecord({ clock, stakes }: Trading, userId: string, product: StakingProduct): WireStakingProductDetail {
  const start = clock.now() - (clock.now() % DAY) + DAY;
  return {
    ...productRecord(product, clock.now()),
    min_amount: product.least,
    max_amount: String(stakes.room(userId, product)),
    user_quota: product.most,
    product_quota: product.isSoldOut ? '0' : PRODUCT_QUOTA,
    min_penalty: product.days > 0 ? LEAST_PENALTY : '0',
    ...(product.days > 0 && { estimated_end_time: start + product.days * DAY }),
    profit_info: { profit_effective_time: start, profit_estimate_issue_time: start + DAY },
  };
}

/** Staked coins of a user by product. Products in which the user never had anything have no row. */
function balanceRecord(trading: Trading, { account: { userId }, query }: Call): WireStakingBalance {
  const { clock, stakes } = trading;
  const dayAgo = clock.now() - DAY;
  const earned = (product: StakingProduct, since: number) => {
    const operations = stakes.operationsOf(userId, product);
    // Counts profit when it is issued and leaves claims out, as they would count the same coins
    // twice. Profit issued exactly at `since` is not included, so the daily figure covers less
    // than a full day back from that edge.
    const issued = operations.filter(({ type, at }) => type === ISSUE_PROFIT && at > since);
    return SafeDecimal.sum(issued.map(({ amount }) => amount));
  };
  // Judged by operations and not by the present amount, so a product keeps its row after
  // everything is redeemed.
  const own = stakes.products.filter((product) => stakes.operationsOf(userId, product).length > 0);
  const rows = own
    .filter(({ id }) => !query.product_id || String(id) === query.product_id)
    .map((product) => ({ product, day: earned(product, dayAgo), all: earned(product, 0) }));
  // Profits in different coins can't be added up, so each is first turned into dollars at the
  // current price. The sums cover the filtered rows: with `product_id` they are those of one
  // product.
  const dollars = (field: 'day' | 'all') =>
    SafeDecimal.sum(rows.map((row) => row[field].mul(trading.dollarPrice(row.product.coin))));
  return {
    rows: rows.map(({ product, day, all }) => ({
      product_id: product.id,
      coin: product.coin,
      amount: String(stakes.total(userId, product)),
      profit_24h: String(day),
      profit: String(all),
    })),
    profit_24h: dollars('day').toFixed(8),
    profit: dollars('all').toFixed(8),
  };
}

/**
 * A stake with a `parent` continues an earlier one and is reported as RESTAKE. Without an `end`
 * the record has no `maturity`. The first profit is due one day after `start`, not after the time
 * of staking.
 */
const stakeRecord = ({ id, product, amount, at, start, end, parent, repeats, earned }: Stake): WireActiveStake => ({
  txid: id,
  account_id: STAKING_ACCOUNT,
  product_id: product.id,
  coin: product.coin,
  amount: String(amount),
  op_type: parent ? StakingOpType.RESTAKE : StakingOpType.STAKE,
  status: 'success',
  timestamp: at,
  days: product.days,
  // The service sends the date as its database writes it, in UTC.
  ...(end !== undefined && { maturity: new Date(end).toISOString().slice(0, 19).replace('T', ' ') }),
  repeat: repeats,
  recur_policy: product.days > 0 ? 1 : 0,
  parent_txid: parent ?? '',
  profit_info: { profit_effective_time: start, profit_estimate_issue_time: start + DAY },
  accumulate_profit: { product_id: product.id, coin: product.coin, amount: String(earned) },
});

/**
 * An operation has a single id, which fills both `id` and `txid`.
 */
const operationRecord = ({ id, product, type, amount, status, at }: Operation): WireStakingOperation => ({
  id,
  txid: id,
  product_id: product.id,
  op_type: type,
  coin: product.coin,
  amount: String(amount),
  status,
  timestamp: at,
});

/**
 * Pages count from 1. With 23 items and a size of 10, page 3 takes positions 20 to 29 and so has 3
 * rows, of 3 pages in total. A page past the end is empty, and an empty list has 0 pages. A
 * missing or zero number falls back to page 1 or to PAGE rows.
 */
function pageOf<T, R>(list: readonly T[], query: Call['query'], record: (item: T) => R): WireStakingPage<R> {
  const page = wholeNumberOf(query.page_no) || 1;
  const size = wholeNumberOf(query.page_size) || PAGE;
  return {
    rows: list.slice((page - 1) * size, page * size).map(record),
    pagination: {
      cur_page: page,
      page_size: size,
      total_pages: Math.ceil(list.length / size),
    },
  };
}
