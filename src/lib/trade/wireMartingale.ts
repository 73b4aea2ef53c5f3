import type { WireAmount, WireBotExchangeOrder, WireTime } from './wireRecords';

/** A round of a martingale bot. Only running rounds have the four trailing and trigger prices. */
export interface WireMartingaleRound {
  exchange_orders?: WireBotExchangeOrder[] | null;
  round: number;
  base: string;
  start_time?: WireTime;
  finish_time?: WireTime;
  status?: string | null;
  /** Whether money was added or taken out. The next two fields tell how much. */
  adjust_investment?: string | null;
  adjust_investment_amount?: WireAmount;
  adjust_investment_nominal_amount?: WireAmount;
  take_profit_trailing_max_price?: WireAmount;
  price_scale_trailing_min_price?: WireAmount;
  take_profit_trigger_price?: WireAmount;
  price_scale_trigger_price?: WireAmount;
  /** This field and the next three: only bots with several coins. */
  max_invest_quote?: WireAmount;
  filled_percent?: WireAmount;
  take_profit_ratio?: WireAmount;
  loss_stop_ratio?: WireAmount;
}

/** States of a round: `status`. The server has further words, which are shown as they are. */
export const MartingaleRoundStatus = {
  running: 'running',
  finished: 'finished',
  renewed: 'renew_round',
} as const;

/** Changes of the investment during a round: `adjust_investment`. */
export const RoundInvestmentChange = {
  in: 'adjust_investment_in',
  out: 'adjust_investment_out',
} as const;

/** Role of an order in its round. The order's `tag` is this word, or contains it. */
export const RoundOrderTag = {
  first: 'first',
  safety: 'scale',
  moneyIn: 'adjust_investment_in',
  takeProfit: 'take_profit',
} as const;

/** Start signals of a bot's rounds: `signal_type`. All other words name indicators. */
export const StartSignal = { atOnce: 'immediately', afterAWhile: 'time_lapse' } as const;
