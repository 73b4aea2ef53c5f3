import { SafeDecimal } from '@/lib/common/SafeDecimal';
import globalConfig from '../files/global_config.json';
import type { Market } from './markets';
import type { Side } from './quotes';

export interface OrderRequest {
  readonly market: Market;
  /** Whose coins it trades: a user's, or those of a bot. */
  readonly account: string;
  readonly userId: string;
  readonly side: Side;
  /** Limit price in price steps; a market order has none. */
  readonly price?: number;
  /** In amount steps. A market buy may name only what it spends. */
  readonly amount?: number;
  /** The most that a market buy gives, in the quote coin. */
  readonly spending?: SafeDecimal;
  readonly note?: string;
  readonly bot?: BotMark;
}

/** A bot usually pays the lower fee, in the quote coin: so its base coins always cover its sell orders. */
export interface BotMark {
  readonly id: string;
  readonly tag: string;
  /** The fee of a buy comes out of what it brings: it spends what its owner has typed, and no more. */
  readonly feeFromBought?: boolean;
  /** It pays what everybody pays for an order that doesn't wait. */
  readonly paysTaker?: boolean;
  /** Called when the order is through, filled or canceled. */
  readonly onDone?: (order: Order) => void;
}

export interface Order extends OrderRequest {
  readonly id: number;
  readonly createdAt: number;
  amount: number;
  filled: number;
  /** Quote coin that changed hands. */
  cost: SafeDecimal;
  fee: SafeDecimal;
  /** That of its latest trade. */
  feeRate: string;
  /** What the ledger holds for it while it waits. */
  reserved: SafeDecimal;
  status: 'open' | 'closed' | 'canceled';
  lastTradeAt: number;
}

export interface Trade {
  /** Milliseconds since the epoch. */
  readonly at: number;
  readonly price: number;
  readonly amount: number;
  /** Of the order that came to a waiting one. */
  readonly side: Side;
}

/** The price list that the app shows: "0.10%" is 0.001. */
const { maker, taker } = globalConfig.feesV2.spot;
const partOf = (percent: string): string => new SafeDecimal(percent.replace('%', '')).div(100).toString();
export const MAKER_FEE = partOf(maker);
export const TAKER_FEE = partOf(taker);

export function feeCoinOf({ bot, side, market }: OrderRequest): string {
  return side === 'sell' || (bot && !bot.feeFromBought) ? market.quote.code : market.base.code;
}

/** The coin that the order gives away. */
export function paidCoinOf(order: OrderRequest): string {
  return order.side === 'buy' ? order.market.quote.code : order.market.base.code;
}
