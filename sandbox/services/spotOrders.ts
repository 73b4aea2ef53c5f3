/*
 * Places, finds, lists and cancels the orders of a user's spot account and bots. A new order is
 * read into whole lots and ticks, checked against the market's limits, then against the balance,
 * and only then handed to matching. The lists share one path: pick the user's orders, filter them,
 * cut a page and turn it into records. `readOrder` and `checkCover` are exported and also take
 * another account or an order to be replaced.
 */
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { isSinceMove } from '../accounts';
import { UnfitField } from '../fields';
import { refuseUnverified } from '../identityGate';
import { type Call, Refusal, type Service } from '../service';
import { decimal } from '../trading/bots/request';
import type { Coin } from '../trading/coins';
import { tradingOf } from '../trading/current';
import { refuseBuy } from '../trading/leveraged/tokens';
import { limitsOf } from '../trading/limits';
import type { Market } from '../trading/markets';
import { type Order, type OrderRequest, paidCoinOf } from '../trading/orders';
import { spotOrderRecord } from '../trading/records';
import { pocketOf, type Trading } from '../trading/trading';

const NOT_ENOUGH_BALANCE = -20_002;
const BAD_PRICE = 40_020_300;
const BAD_AMOUNT = 40_020_301;
export const UNKNOWN_ORDER = 40_020_302;
const USUAL_PAGE = 100;
const LONGEST_PAGE = 1000;

/** Words by which the order history is filtered. */
const STATES: Readonly<Record<string, (order: Order) => boolean>> = {
  // SUBMITTED and CONFIRMED pick the same orders: open ones of which nothing is filled yet.
  SUBMITTED: ({ status, filled }) => status === 'open' && filled === 0,
  CONFIRMED: ({ status, filled }) => status === 'open' && filled === 0,
  PARTIAL_FILLED: ({ status, filled }) => status === 'open' && filled > 0,
  FILLED: ({ status }) => status === 'closed',
  CANCELED: ({ status }) => status === 'canceled',
};

/** Limit and market orders that people place by hand. */
export const spotOrders: Service = (routes, exchange) => {
  const api = servicePath('zorvikSpotApiHost');
  const trading = () => tradingOf(exchange);
  // Filters run before the page is cut, so the limit counts wanted orders only.
  const list = (isWanted: (order: Order) => boolean) => (call: Call) =>
    page(ordersOf(trading(), call.account).filter(isSinceMove(call.account)).filter(isWanted), call.query).map(
      spotOrderRecord,
    );

  routes.post(
    `${api}/order/`,
    ({ account, body }) => {
      refuseUnverified(account);
      const request = readOrder(trading(), account.userId, body);
      checkCover(trading(), request);
      return spotOrderRecord(trading().matching.place(request));
    },
    { signed: true },
  );
  routes.get(`${api}/order/:id/`, (call) => spotOrderRecord(findOrder(trading(), call)), { signed: true });
  routes.delete(
    `${api}/order/:id/`,
    (call) => {
      const order = findOrder(trading(), call);
      // An order that is filled or canceled gets the same code as an unknown one, with another
      // message.
      if (order.status !== 'open') throw new Refusal(UNKNOWN_ORDER, 'The order is through already');
      trading().matching.cancel(order);
      return spotOrderRecord(order);
    },
    { signed: true },
  );
  routes.get(
    `${api}/open_orders/`,
    list(({ status }) => status === 'open'),
    { signed: true },
  );
  routes.get(
    `${api}/closed_orders/`,
    list(({ status }) => status !== 'open'),
    { signed: true },
  );
  routes.get(
    `${api}/all_orders/`,
    (call) => {
      // Takes several words, such as "FILLED,CANCELED", and an order has to fit one of them.
      // Unknown words drop out; if no known word remains, the list is empty rather than complete.
      const states = (call.query.state ?? '').split(',').flatMap((word) => STATES[word] ?? []);
      return list((order) => !call.query.state || states.some((isIn) => isIn(order)))(call);
    },
    { signed: true },
  );
  routes.post(
    `${servicePath('tradeServiceHost')}/order/cancel_all`,
    ({ account, body }) => {
      const { base, quote } = body;
      // Orders of bots stay open here. Without a `base` the orders of all markets go; with one,
      // both coins have to match.
      const open = ordersOf(trading(), account)
        .filter(({ status, bot }) => status === 'open' && !bot)
        .filter(({ market }) => !base || (market.base.code === base && market.quote.code === quote));
      for (const order of open) trading().matching.cancel(order);
      return open.map(({ id }) => String(id));
    },
    { tokens: 'access' },
  );
};

/** Orders of the spot account and of bots. The account for contracts has its own lists. */
const ordersOf = (trading: Trading, { userId }: Call['account']): Order[] =>
  trading.ordersOf(userId).filter(({ account }) => account !== pocketOf(userId, 'futures'));

/**
 * A page of orders, newest first. The order that `from_id` names is part of the page, whether earlier or later orders
 * are asked for.
 */
function page(orders: readonly Order[], query: Call['query']): Order[] {
  const { symbol, from_id: fromId, direct, include_strategy: withBots, strategy_id: botId } = query;
  // A missing, zero or unreadable limit means 100, and 5000 is cut to 1000.
  const limit = Math.min(Number(query.limit) || USUAL_PAGE, LONGEST_PAGE);
  const later = (direct ?? '').toLowerCase() === 'next';
  // With `strategy_id` only the orders of that bot count. Otherwise orders of bots are left out
  // unless `include_strategy` is exactly "true".
  const found = orders.filter(
    ({ id, market, bot }) =>
      (!symbol || market.symbol === symbol) &&
      (botId ? bot?.id === botId : !bot || withBots === 'true') &&
      (!fromId || (later ? id >= Number(fromId) : id <= Number(fromId))),
  );
  // Relies on `orders` running from oldest to newest. With ids 1 to 5 and a limit of 2, no
  // `from_id` gives 5, 4; `from_id` 2 with "next" gives 3, 2; `from_id` 4 without it gives 4, 3.
  // Taking the end of the list in the "next" case would skip the orders right after `from_id`.
  return (fromId && later ? found.slice(0, limit) : found.slice(-limit)).reverse();
}

function findOrder(trading: Trading, { account, params }: Call): Order {
  // Searches the user's own list, so an order of somebody else, or one of the contract account, is
  // reported as unknown.
  const order = ordersOf(trading, account).find(({ id }) => String(id) === params.id);
  if (!order) throw new Refusal(UNKNOWN_ORDER, `There is no order ${params.id}`);
  return order;
}

/** Refuses an order that its account can't pay. An order that it replaces gives back some coins. */
export function checkCover(trading: Trading, request: OrderRequest, replaced?: Order): void {
  const { matching, futures, ledger } = trading;
  const { market, account, userId, side } = request;
  const [coin, need] = [paidCoinOf(request), matching.need(request)];
  // Coins held by the old order count only if the new one pays with the same coin. With 80
  // spendable, 50 reserved and 120 needed, the order passes because 130 covers it; with a
  // different coin it fails.
  const released = replaced && paidCoinOf(replaced) === coin ? replaced.reserved : 0;
  if (futures.spendable(account, coin).add(released).lt(need)) {
    throw new Refusal(NOT_ENOUGH_BALANCE, `Not enough balance: ${coin}`);
  }
  // Comes after the balance check, so a buy that lacks coins is refused for that reason first.
  if (side === 'buy') refuseBuy({ market, userId, cost: need, price: trading.price(market) }, ledger);
}

/** Reads an order from a request. It trades with the coins of the user's spot account, or of another one. */
export function readOrder(trading: Trading, userId: string, body: Call['body'], account = userId): OrderRequest {
  const market = trading.marketOf(body);
  const { limitAmount, marketAmount, spending: sums } = limitsOf(market);
  const { side, type, note } = body;
  if (side !== ExchangeOrderSide.buy && side !== ExchangeOrderSide.sell) throw new UnfitField('side', 'buy or sell');
  const common = { market, account, userId, side, note: typeof note === 'string' ? note : undefined };

  // A market buy names the sum to spend, so its request has `spending` and no `amount`. Every
  // other order has `amount`, counted in lots.
  if (type === ExchangeOrderType.market && side === ExchangeOrderSide.buy) {
    const spending = decimal(body, 'spending');
    checkCost(market, spending);
    checkMost(spending, sums.max, market.quote);
    return { ...common, spending };
  }
  // With a lot of 0.001, an amount of 0.25 becomes 250 lots. An amount of 0.0005 is refused.
  const amount = steps(decimal(body, 'amount'), market.lot);
  if (amount === undefined) throw new Refusal(BAD_AMOUNT, 'Invalid quantity');
  const isMarket = type === ExchangeOrderType.market;
  // Lots are turned back into coins, because the limits are stated in coins. Market and limit
  // orders have separate maximums.
  checkMost(market.lot.mul(amount), (isMarket ? marketAmount : limitAmount).max, market.base);
  if (isMarket) {
    // A market sale has no price of its own, so its worth is estimated at the current price.
    checkCost(market, trading.price(market).mul(market.lot).mul(amount));
    return { ...common, amount };
  }
  if (type !== ExchangeOrderType.limit) throw new UnfitField('type', 'limit or market');
  const price = steps(decimal(body, 'price'), market.tick);
  if (price === undefined) throw new Refusal(BAD_PRICE, 'Invalid price');
  // With a tick of 0.01 and a lot of 0.001, price 20.5 is 2050 ticks and amount 0.25 is 250 lots;
  // the cost is 2050 × 0.01 × 250 × 0.001 = 5.125.
  checkCost(market, market.tick.mul(price).mul(market.lot).mul(amount));
  return { ...common, amount, price };
}

/** Number of whole steps in a number; nothing for a number between two steps. */
function steps(number: SafeDecimal, step: SafeDecimal): number | undefined {
  const count = number.div(step);
  // Zero and negative numbers give nothing as well, so callers need no check of their own.
  return count.gt(0) && count.dp() === 0 ? count.toNumber() : undefined;
}

/**
 * A cost of exactly `minCost` passes.
 */
function checkCost({ minCost, quote }: Market, cost: SafeDecimal): void {
  if (cost.lt(minCost))
    throw new Refusal(BAD_AMOUNT, `MIN_NOTIONAL: an order is worth at least ${minCost} ${quote.code}`);
}

/**
 * A value of exactly `most` passes. The coin is the one in which the value is counted: quote for
 * spending, base for amounts.
 */
function checkMost(value: SafeDecimal, most: number, { code }: Coin): void {
  if (value.gt(most)) throw new Refusal(BAD_AMOUNT, `LOT_SIZE: an order is at most ${most} ${code}`);
}
