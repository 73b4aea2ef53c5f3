import type { OrderParamsFavType } from './wireBotSettings';
import type { WireAmount } from './wireRecords';

/** Suggested martingale settings for one level of risk. Steps and profits are fractions. */
export interface WireMartingaleAdvice {
  /** Key of the level of risk, the same for all pairs. */
  type: string;
  /** Name of the level of risk that the user reads. */
  name: string;
  price_scale_type: string;
  price_scale_param: WireAmount;
  take_profit_ratio: WireAmount;
  safety_orders: number;
  volume_scale: WireAmount;
}

export interface WirePairAdvice {
  base: string;
  quote: string;
  strategies: WireMartingaleAdvice[];
}

/** A published portfolio. Changes and allocations are fractions. */
export interface WireRebalanceIndex {
  index_id: string;
  title: string;
  description: string;
  publisher: string;
  /** Picture of the publisher, as a path at the avatar host. */
  publisher_image: string;
  portfolio: { base: string; percent: string }[];
  /** Number of bots that were created from this portfolio. */
  order_count: number;
  change_7d: WireAmount;
  change_30d: WireAmount;
  change_180d: WireAmount;
  create_time: number;
}

export interface WireIndexGroup {
  title: string;
  list: WireRebalanceIndex[];
}

/** A signal that a bot can wait for before it starts. */
export interface WireStartSignal {
  signal_type: string;
  /** Settings of the signal as JSON: a list for each parameter, with its value first. */
  signal_param: string;
  /** Texts of the signal: `title`, `description`, and a label for each parameter. */
  lang?: Record<string, string>;
}

/** Bot settings that the user has saved under a name. */
export interface WireSavedParams {
  favourite_id: string;
  favourite_type: OrderParamsFavType;
  title: string;
  data?: Record<string, unknown>;
}

/** Costs of borrowing the coins of a pair. Rates are fractions. */
export interface WireLoanTerms {
  base_debt_rate: WireAmount;
  quote_debt_rate: WireAmount;
  /** A bot is liquidated when its coins are worth less than this share of its debt. */
  liquidation_bar: WireAmount;
}

interface WireLoanMove {
  timestamp: number;
  principal: WireAmount;
  coin: string;
}

/** Loan of a bot, with a page of the interest that it paid. */
export interface WireLoanRecords {
  total_interest: WireAmount;
  /** Absent for a bot that never borrowed. */
  coin?: string;
  loan_amount: WireAmount;
  borrow?: WireLoanMove;
  repay?: WireLoanMove;
  records?: { debt_type: string; timestamp: number; interest: WireAmount; coin: string }[];
}
