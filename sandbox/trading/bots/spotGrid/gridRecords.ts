import type { SafeDecimal } from '@/lib/common/SafeDecimal';

export interface PositionChange {
  readonly type: string;
  readonly at: number;
  readonly invested: SafeDecimal;
  readonly coin: string;
  /** Base coins bought by the market orders that the change needed; below 0 for coins sold. */
  base: SafeDecimal;
  cost: SafeDecimal;
  /** Fee of these orders, in the quote coin. */
  fee: SafeDecimal;
  /** Profit of these orders: proceeds of the coins sold, less their cost. */
  profit: SafeDecimal;
}

/** Prices at the time when the bot opened its position. */
export interface Opening {
  readonly price: SafeDecimal;
  /** Price of the quote coin in USDT, as an average over all money that was put in. */
  readonly quotePrice: SafeDecimal;
}

export interface Closing {
  readonly price: SafeDecimal;
  /** Price of the quote coin in USDT. */
  readonly quotePrice: SafeDecimal;
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
  readonly baseBefore: SafeDecimal;
  readonly quoteBefore: SafeDecimal;
  readonly usdt: SafeDecimal;
}

/** Profit that has become part of the investment. */
export interface Reinvestment {
  readonly at: number;
  readonly amount: SafeDecimal;
}
