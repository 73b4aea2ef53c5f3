import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../markets';
import type { Order } from '../orders';

/** Order of a bot that has been filled. It can also stand for coins that the bot had from the start. */
export interface Fill {
  readonly market: Market;
  readonly id: string;
  readonly tag: string;
  readonly side: 'buy' | 'sell';
  readonly type: 'limit' | 'market';
  readonly price: SafeDecimal;
  readonly amount: SafeDecimal;
  readonly cost: SafeDecimal;
  readonly fee: SafeDecimal;
  readonly at: number;
  readonly lastTradeAt: number;
}

/**
 * A buy with the sale of the coins bought, or a sale with the buy that brought the coins back. The later half can be
 * missing.
 */
export interface Pair {
  readonly buy?: Fill;
  readonly sell?: Fill;
}

export function fillOf(order: Order): Fill {
  const { market, side, price, filled, cost, fee, createdAt, lastTradeAt, bot } = order;
  const amount = market.lot.mul(filled);
  return {
    market,
    id: String(order.id),
    tag: bot?.tag ?? '',
    side,
    type: price === undefined ? 'market' : 'limit',
    price: price === undefined ? averagePrice(cost, amount) : market.tick.mul(price),
    amount,
    cost,
    fee,
    at: createdAt,
    lastTradeAt,
  };
}

function averagePrice(cost: SafeDecimal, amount: SafeDecimal): SafeDecimal {
  return amount.isZero() ? amount : cost.div(amount);
}

/** Time when the later half of a pair was filled. */
export function endOf({ buy, sell }: Pair): number {
  return Math.max(buy?.lastTradeAt ?? 0, sell?.lastTradeAt ?? 0);
}
