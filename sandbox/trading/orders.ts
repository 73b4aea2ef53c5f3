import { SafeDecimal } from '@/lib/common/SafeDecimal';
import globalConfig from '../files/global_config.json';
import type { Market } from './markets';
import type { Side } from './quotes';

export interface OrderRequest {
  readonly market: Market;
  /** Ledger account whose coins are traded: a user's, or a bot's. */
  readonly account: string;
  readonly userId: string;
  readonly side: Side;
  /** Limit price in price steps; a market order has none. */
  readonly price?: number;
  /** Amount in amount steps. A market buy may name only what it spends. */
  readonly amount?: number;
  /** Most that a market buy may cost, in the quote coin. */
  readonly spending?: SafeDecimal;
  readonly note?: string;
  readonly bot?: BotMark;
}

/**
 * Marks an order of a bot. Bots usually pay the lower fee, in the quote coin: so their base coins always cover their
 * sell orders.
 */
export interface BotMark {
  readonly id: string;
  readonly tag: string;
  /** Whether the fee of a buy comes out of the bought coins: the bot spends what its owner has typed, and no more. */
  readonly feeFromBought?: boolean;
  /** Whether the bot pays the usual fee for an order that doesn't wait. */
  readonly paysTaker?: boolean;
  /** Called when the order is filled or canceled. */
  readonly onDone?: (order: Order) => void;
}

export interface Order extends OrderRequest {
  readonly id: number;
  readonly createdAt: number;
  amount: number;
  filled: number;
  /** Amount of the quote coin that has changed hands. */
  cost: SafeDecimal;
  fee: SafeDecimal;
  /** Rate of the fee in the order's latest trade. */
  feeRate: string;
  /** Amount that the ledger holds for the order while it waits. */
  reserved: SafeDecimal;
  status: 'open' | 'closed' | 'canceled';
  lastTradeAt: number;
}

export interface Trade {
  /** Time of the trade, in milliseconds since the epoch. */
  readonly at: number;
  readonly price: number;
  readonly amount: number;
  /** Side of the order that came to a waiting one. */
  readonly side: Side;
}

/** Fees from the price list that the app shows: "0.10%" is 0.001. */
const { maker, taker } = globalConfig.feesV2.spot;
const partOf = (percent: string): string => new SafeDecimal(percent.replace('%', '')).div(100).toString();
export const MAKER_FEE = partOf(maker);
export const TAKER_FEE = partOf(taker);

export function feeCoinOf({ bot, side, market }: OrderRequest): string {
  return side === 'sell' || (bot && !bot.feeFromBought) ? market.quote.code : market.base.code;
}

/** Coin that an order gives away. */
export function paidCoinOf(order: OrderRequest): string {
  return order.side === 'buy' ? order.market.quote.code : order.market.base.code;
}
