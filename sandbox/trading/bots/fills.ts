import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../markets';
import type { Order } from '../orders';

/** An exchange order of the bot that has been filled, or stands for coins that the bot had from the start. */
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

/** A buy and the sale of what it bought, or a sale and the buy that brought the coins back. One may be missing still. */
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

/** When its later half was filled. */
export function endOf({ buy, sell }: Pair): number {
  return Math.max(buy?.lastTradeAt ?? 0, sell?.lastTradeAt ?? 0);
}
