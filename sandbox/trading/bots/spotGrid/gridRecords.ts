import type { SafeDecimal } from '@/lib/common/SafeDecimal';

export interface PositionChange {
  readonly type: string;
  readonly at: number;
  readonly invested: SafeDecimal;
  readonly coin: string;
  /** Bought, or sold when negative, by the market orders that the change needed. */
  base: SafeDecimal;
  cost: SafeDecimal;
  /** Of these orders, in the quote coin. */
  fee: SafeDecimal;
  /** What the coins brought that it sold, beyond what they had cost. */
  profit: SafeDecimal;
}

/** The prices when the bot took its position. */
export interface Opening {
  readonly price: SafeDecimal;
  /** Of the quote coin, in USDT: for all that was put in, on average. */
  readonly quotePrice: SafeDecimal;
}

export interface Closing {
  readonly price: SafeDecimal;
  /** Of the quote coin, in USDT. */
  readonly quotePrice: SafeDecimal;
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
  readonly baseBefore: SafeDecimal;
  readonly quoteBefore: SafeDecimal;
  readonly usdt: SafeDecimal;
}

/** Profit that became part of the investment. */
export interface Reinvestment {
  readonly at: number;
  readonly amount: SafeDecimal;
}
