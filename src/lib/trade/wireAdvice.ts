import type { OrderParamsFavType } from './wireBotSettings';
import type { WireAmount } from './wireRecords';

/** Martingale parameters for one taste of risk. Steps and profits are fractions. */
export interface WireMartingaleAdvice {
  /** Of the taste, the same for all pairs. */
  type: string;
  /** What people read for it. */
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

/** A published portfolio. Changes and shares are fractions. */
export interface WireRebalanceIndex {
  index_id: string;
  title: string;
  description: string;
  publisher: string;
  /** Path of a picture at the avatar host. */
  publisher_image: string;
  portfolio: { base: string; percent: string }[];
  /** Bots that were made from it. */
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

/** Something that a bot can wait for before it begins. */
export interface WireStartSignal {
  signal_type: string;
  /** A JSON text: a list for each parameter, its value in front. */
  signal_param: string;
  /** `title`, `description`, and a label for each parameter. */
  lang: Record<string, string>;
}

/** Bot parameters that a user has saved under a name. */
export interface WireSavedParams {
  favourite_id: string;
  favourite_type: OrderParamsFavType;
  title: string;
  data: Record<string, unknown>;
}

/** What it costs to borrow the coins of a pair. Rates are fractions. */
export interface WireLoanTerms {
  base_debt_rate: WireAmount;
  quote_debt_rate: WireAmount;
  /** The share of the debt that a bot's coins must stay worth. */
  liquidation_bar: WireAmount;
}

interface WireLoanMove {
  timestamp: number;
  principal: WireAmount;
  coin: string;
}

/** What a bot has borrowed, with a page of the interest that it paid. */
export interface WireLoanRecords {
  total_interest: WireAmount;
  coin: string;
  loan_amount: WireAmount;
  borrow?: WireLoanMove;
  repay?: WireLoanMove;
  records: { debt_type: string; timestamp: number; interest: WireAmount; coin: string }[];
}
