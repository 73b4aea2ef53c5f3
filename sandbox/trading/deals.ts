/*
 * Gathers a user's filled orders, successful one-step orders and small-balance changes into one
 * list sorted by time. The first two are converted to the shape that the third already has.
 * Nothing is kept here: each call builds the list again from the trading state.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OneStepOrder } from './oneStepOrders';
import { feeCoinOf, type Order } from './orders';
import type { Trading } from './trading';

export interface Sum {
  readonly coin: string;
  readonly amount: SafeDecimal;
}

/** One coin that a user or a bot has changed into another, in whatever way. */
export interface Deal {
  /**
   * Time of the last trade for an order, of the last update for a one-step order.
   */
  readonly at: number;
  readonly type: 'trade' | 'small balance' | OneStepOrder['mode'];
  /**
   * Everything that left the account; `received` is everything that arrived. The fee is already part of these amounts.
   */
  readonly given: Sum;
  readonly received: Sum;
  readonly fee: Sum;
}

function dealOfOrder(order: Order): Deal {
  const { market, side, filled, cost, lastTradeAt: at } = order;
  const fee = { coin: feeCoinOf(order), amount: order.fee };
  const [base, quote] = [market.base.code, market.quote.code];
  // `filled` counts lots: 5 filled lots of 0.001 make 0.005.
  const amount = market.lot.mul(filled);
  const less = (sum: Sum): Sum => (sum.coin === fee.coin ? { ...sum, amount: sum.amount.sub(fee.amount) } : sum);
  if (side === 'sell') {
    return { at, type: 'trade', given: { coin: base, amount }, received: less({ coin: quote, amount: cost }), fee };
  }
  // A buyer's fee in the quote coin comes on top: cost 100 and fee 0.1 give 100.1, and `less` then
  // leaves the received base coin whole.
  const paid = fee.coin === quote ? cost.add(fee.amount) : cost;
  return { at, type: 'trade', given: { coin: quote, amount: paid }, received: less({ coin: base, amount }), fee };
}

/**
 * The fee is a share of `given`, so it isn't added again: 200 at a rate of 0.001 shows 0.2.
 */
function dealOfOneStep({ market, side, given, received, feeRate, mode, updatedAt: at }: OneStepOrder): Deal {
  const [from, to] = side === 'buy' ? [market.quote.code, market.base.code] : [market.base.code, market.quote.code];
  return {
    at,
    type: mode,
    given: { coin: from, amount: given },
    received: { coin: to, amount: received ?? new SafeDecimal(0) },
    fee: { coin: from, amount: given.mul(feeRate) },
  };
}

/** Deals of a user and their bots, oldest first. */
export function dealsOf(trading: Trading, userId: string): Deal[] {
  // Partly filled orders count too, with what has been filled so far.
  const orders = trading.ordersOf(userId).filter(({ filled }) => filled > 0);
  const oneStep = (['buy', 'sell', 'convert'] as const)
    .flatMap((mode) => trading.oneStep.of(userId, mode))
    .filter(({ status }) => status === 'success');
  const deals = [...orders.map(dealOfOrder), ...oneStep.map(dealOfOneStep), ...trading.smallBalances.of(userId)];
  return deals.sort((one, other) => one.at - other.at);
}
