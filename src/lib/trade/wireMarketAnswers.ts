import type { CoinTransferStatus, SymbolStatus } from './wireFunds';
import type { WireAmount } from './wireRecords';

export interface WireSymbolState {
  /** Pair as "BASE/QUOTE". */
  symbol: string;
  state: SymbolStatus;
}

/** Coins that can be moved between the spot and the futures account. */
export interface WireCoinTransfers {
  futures_coins?: { coin: string; futures_coin: CoinTransferStatus; futures_usdt: CoinTransferStatus }[] | null;
  /** Pairs as "BASE/QUOTE", with whether their coins can be moved. */
  spot_coins?: { symbol: string; state: CoinTransferStatus }[] | null;
}

export interface WireUserFee {
  maker_fee_rate: string;
  taker_fee_rate: string;
}

export interface WireFundingRate {
  last_funding_rate: string;
  next_funding_time: number;
}

/** Leverage limits of a group of contracts. */
export interface WireLeverageLevels {
  /** Contracts as "BASE_QUOTE". */
  symbols: string[];
  [setting: string]: unknown;
}

/** Suggested grid settings that would have earned lately. */
export interface WireGridAdvice {
  strategy_id: string;
  base: string;
  quote: string;
  annualized: WireAmount;
  high: WireAmount;
  low: WireAmount;
  grid_count: number;
  max_draw_down: WireAmount;
  options?: unknown[] | null;
}

/** A pair that many bots trade. */
export interface WirePickedPair {
  exchange?: string;
  base: string;
  quote: string;
  picked: number;
  annualized: WireAmount;
  volatility?: WireAmount;
  volume?: WireAmount;
  volume_to?: WireAmount;
}
