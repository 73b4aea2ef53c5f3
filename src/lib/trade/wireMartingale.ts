import type { WireAmount, WireBotExchangeOrder, WireTime } from './wireRecords';

/** A round of a martingale bot. The four trailing prices are only told of running ones. */
export interface WireMartingaleRound {
  exchange_orders?: WireBotExchangeOrder[] | null;
  round: number;
  base: string;
  start_time?: WireTime;
  finish_time?: WireTime;
  status?: string | null;
  /** Whether money came in or went out, and how much. */
  adjust_investment?: string | null;
  adjust_investment_amount?: WireAmount;
  adjust_investment_nominal_amount?: WireAmount;
  take_profit_trailing_max_price?: WireAmount;
  price_scale_trailing_min_price?: WireAmount;
  take_profit_trigger_price?: WireAmount;
  price_scale_trigger_price?: WireAmount;
  /** Of bots with several coins, from here on. */
  max_invest_quote?: WireAmount;
  filled_percent?: WireAmount;
  take_profit_ratio?: WireAmount;
  loss_stop_ratio?: WireAmount;
}

/** How a round ended, or that it runs: `status`. Others are the server's own words. */
export const MartingaleRoundStatus = {
  running: 'running',
  finished: 'finished',
  renewed: 'renew_round',
} as const;

/** What happened to the investment in a round: `adjust_investment`. */
export const RoundInvestmentChange = {
  in: 'adjust_investment_in',
  out: 'adjust_investment_out',
} as const;

/** How a bot's order belongs to its round: `tag`, or what it begins with. */
export const RoundOrderTag = {
  first: 'first',
  safety: 'scale',
  moneyIn: 'adjust_investment_in',
  takeProfit: 'take_profit',
} as const;

/** What each round of a bot waits for: `signal_type`. Others are indicators. */
export const StartSignal = { atOnce: 'immediately', afterAWhile: 'time_lapse' } as const;
