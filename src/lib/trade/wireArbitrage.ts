import type { ExchangeOrderType } from './wireOrderTypes';

/** Types of bots that hold a coin and sell its perpetual contract, with margin in USDT or in the coin itself. */
export type ArbitrageOrderType = typeof ExchangeOrderType.fsa | typeof ExchangeOrderType.cm_fsa;

/** A new arbitrage bot with margin in USDT. Limits are fractions. */
export interface FsaRequest {
  type: typeof ExchangeOrderType.fsa;
  spotBase: string;
  spotQuote: string;
  spotExchange: string;
  swapBase: string;
  swapQuote: string;
  swapExchange: string;
  investment: string;
  leverage: number;
  direction: 'long';
  price_diff_limit: string;
  price_ratio: string;
}

/** A new arbitrage bot with margin in the coin. */
export interface CmFsaRequest {
  type: typeof ExchangeOrderType.cm_fsa;
  base: string;
  quote: string;
  swap_base: string;
  swap_quote: string;
  swap_exchange: string;
  investment: string;
  open_price_diff_limit: string;
}

/** Settings of an arbitrage bot that can be changed: price gaps between its two markets at which the bot trades. */
export const GapLimitType = {
  /** Gap for the trades that the bot is making now. */
  current: 'price_diff_limit',
  open: 'open_price_diff_limit',
  close: 'close_price_diff_limit',
} as const;
export type GapLimitType = (typeof GapLimitType)[keyof typeof GapLimitType];

/** Kinds of payments that an arbitrage bot received or made, named by `income_type`. */
export const FSAIncomeType = {
  fundingFee: 'funding_fee',
  openPosition: 'open_position',
  addPosition: 'add_position',
  reducePosition: 'reduce_position',
  closePosition: 'close_position',
  addPositionFee: 'add_position_fee',
  reducePositionFee: 'reduce_position_fee',
  transferInMargin: 'transfer_in_margin',
  transferOutMargin: 'transfer_out_margin',
  transferOutProfit: 'transfer_out_profit',
  reduceLeverageFee: 'reduce_leverage_fee',
  reduceLeverageReducePosition: 'reduce_leverage_reduce_position',
  reduceLeverageChargeMargin: 'reduce_leverage_charge_margin',
  deductStrategyFee: 'deduct_strategy_fee',
  deductInsuranceFee: 'deduct_insurance_fee',
  /** Funding income in the coin that was sold. `closeRealizedFeeValue` is what the sale brought in the quote coin. */
  closeRealizedFee: 'close_position_realized_funding_fee',
  closeRealizedFeeValue: 'close_position_realized_funding_fee_value',
  addRealizedFee: 'add_position_realized_funding_fee',
  addRealizedFeeValue: 'add_position_realized_funding_fee_value',
} as const;
export type FSAIncomeType = (typeof FSAIncomeType)[keyof typeof FSAIncomeType];

/** Reasons for which an investment was refused with code -60003: the `reason` in the failure's data. */
export const FSAInvestRemainReason = {
  total_investment: 'total_investment',
  total_investment_with_extra_quota: 'total_investment_with_extra_quota',
  total_investment_alt_coin: 'total_investment_alt_coin',
  total_investment_alt_coin_with_extra_quota: 'total_investment_alt_coin_with_extra_quota',
  single_coin_investment_alt_coin: 'single_coin_investment_alt_coin',
  single_coin_investment_alt_coin_with_extra_quota: 'single_coin_investment_alt_coin_with_extra_quota',
  total_investment_whole_net: 'total_investment_whole_net',
} as const;
export type FSAInvestRemainReason = (typeof FSAInvestRemainReason)[keyof typeof FSAInvestRemainReason];

/** Paths of arbitrage calls at the order service. */
export const ARBITRAGE_PATHS = {
  quota: '/orders/fsa/quota/',
  riskPlan: '/orders/insurance_fund/',
  shares: '/orders/statistical/arbitrage_investment_proportion/',
} as const;

/** Paths of arbitrage calls at the finance service. */
export const ARBITRAGE_FINANCE_PATHS = {
  wallet: '/arbitrage/wallet/',
  profitLine: '/arbitrage/profit_line/',
} as const;
