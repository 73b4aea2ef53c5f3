/*
 * Translates orders, fills and bots into the records that the app receives. Orders count in whole
 * amount and price steps, which are multiplied by the market's lot and tick and written as decimal
 * texts. Orders of bots first become fills and then share one layout with the fills of a pair.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { WireBotExchangeOrder, WireBotRecord, WireOrderPair, WireSpotOrder } from '@/lib/trade/wireRecords';
import type { Bot } from './bots/Bot';
import { type Fill, fillOf, type Pair } from './bots/fills';
import { baseNameOf, type Market } from './markets';
import { feeCoinOf, type Order, TAKER_FEE } from './orders';

/** An order in the lists of the spot service and on the account websocket. Amounts are decimal texts. */
export function spotOrderRecord(order: Order): WireSpotOrder & Record<string, unknown> {
  const { id, market, side, price, status, note, createdAt, lastTradeAt, cost, fee, feeRate, bot } = order;
  // With a lot of 0.001, 2500 steps become 2.5; if 1000 of them are filled, 1.5 remains.
  const amount = market.lot.mul(order.amount);
  const filled = market.lot.mul(order.filled);
  // Null stands for what doesn't exist yet: the price of a market order, the average before the
  // first fill, which would divide by zero, and the time of the last trade while it is 0.
  return {
    id: String(id),
    datetime: new Date(createdAt).toISOString(),
    timestamp: createdAt,
    last_trade_timestamp: lastTradeAt || null,
    status,
    symbol: market.symbol,
    base: market.base.code,
    quote: market.quote.code,
    type: typeOf(order),
    side,
    price: price === undefined ? null : market.tick.mul(price).toString(),
    average: filled.isZero() ? null : averageOf(market, cost, filled),
    amount: amount.toString(),
    filled: filled.toString(),
    remaining: amount.sub(filled).toString(),
    cost: cost.toString(),
    trades: null,
    fee: {
      type: feeRate === TAKER_FEE ? 'taker' : 'maker',
      currency: feeCoinOf(order),
      rate: feeRate,
      cost: fee.toString(),
    },
    note: note ?? null,
    strategy_id: bot?.id ?? null,
  };
}

/** An order of a bot in the lists of the bot services. */
export function botOrderRecord(order: Order): WireBotExchangeOrder {
  const { market, status } = order;
  const record = fillRecord(fillOf(order));
  // The order's own status and full amount must come after the spread, since a fill record says
  // "closed" and gives the filled amount as the whole.
  return { ...record, status, amount: market.lot.mul(order.amount).toString() };
}

export function pairRecord({ buy, sell }: Pair): WireOrderPair {
  // A side that hasn't traded is left out, not sent as undefined.
  return { ...(buy && { buy: fillRecord(buy) }), ...(sell && { sell: fillRecord(sell) }) };
}

/**
 * Nothing is converted here: the fee of the fill must already be in the quote coin, as it is
 * written under both fee fields.
 */
function fillRecord(fill: Fill): WireBotExchangeOrder {
  const { market, id, type, side, tag, price, amount, cost, fee, at, lastTradeAt } = fill;
  return {
    exchange_order_id: id,
    type,
    side,
    base: baseNameOf(market),
    quote: market.quote.code,
    symbol: market.symbol,
    price: price.toString(),
    amount: amount.toString(),
    average: amount.isZero() ? '0' : averageOf(market, cost, amount),
    filled: amount.toString(),
    cost: cost.toString(),
    status: 'closed',
    tag,
    timestamp: at,
    last_trade_timestamp: lastTradeAt,
    lastTradeTimestamp: lastTradeAt,
    fee: fee.toString(),
    fee_coin: market.quote.code,
    fee_in_quote: fee.toString(),
  };
}

export function typeOf({ price }: Order): 'limit' | 'market' {
  // Only a missing price makes a market order; 0 would still be a limit.
  return price === undefined ? ExchangeOrderType.market : ExchangeOrderType.limit;
}

/**
 * A cost of 10 for 3 coins gives 3.3333 in a market with 2 price decimals. Callers must rule out
 * an amount of zero.
 */
function averageOf(market: Market, cost: SafeDecimal, amount: SafeDecimal): string {
  return cost
    .div(amount)
    .toDP(market.priceDecimals + 2, SafeDecimal.ROUND_HALF_UP)
    .toString();
}

/** Record of a bot as other users see it, without its owner. */
export function withoutOwner(bot: Bot): WireBotRecord {
  // Whatever isn't named here goes out to other users, so a new private field of the record has to
  // be added to this list.
  const { user_id, key_id, note, ...record } = bot.record();
  return record;
}
