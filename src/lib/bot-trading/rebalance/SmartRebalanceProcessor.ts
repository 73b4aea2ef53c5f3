import { useState } from 'react';
import type { MessageKey } from '@/locales/en';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { type SmartRebalanceMode, SmartRebalanceSubType } from '../../trade/wireBotSettings';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { balanceError } from '../balanceError';
import type { InvestState } from '../investState';
import { isSet } from '../isSet';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';
import {
  isWhole,
  LEAST_COINS,
  SmartRebalanceMinInvestPerCoin,
  SR_QUOTE,
  type SRCoinEntry,
  type SRSymbol,
} from './portfolio';

export const SmartRebalanceMaxSupportCoin = 20;

const DECIMALS = 2;

/** Input in the form of a rebalance bot, without its coins. */
export interface SmartRebalanceForm {
  subType: SmartRebalanceSubType;
  amount: AmountInput;
  /** Balance in the quote coin; absent until it is known. */
  balance?: string;
  rebalanceEnable: boolean;
  rebalanceMode: SmartRebalanceMode;
  /** Seconds between two checks, or the fraction by which an allocation may drift. */
  rebalance_param: string;
  /** Take-profit as a fraction; `stopLossPercent` is the stop-loss, with a minus sign. */
  stopProfitPercent?: string;
  stopLossPercent?: string;
}

/** Figures that the form of a rebalance bot shows beside its fields, and that its request is made of. */
export interface SmartRebalanceUserParams extends Omit<SmartRebalanceForm, 'amount' | 'balance'> {
  orderType: typeof ExchangeOrderType.SR;
  quote: typeof SR_QUOTE;
  maxCount: number;
  coins: readonly SRCoinEntry[];
  /** Places of the portfolio for which a coin has been chosen. */
  validCoins: readonly (SRCoinEntry & { symbol: SRSymbol })[];
  validCount: number;
  invest: string;
  /** Position of the slider, from 0 to 1; absent while it stays where the user has left it. */
  investPercent?: number;
  /** Balance in the quote coin; empty until it is known. */
  balance: string;
  minInvest: string;
  /** Limits of the investment. An empty investment counts as too small here. */
  investState: InvestState;
  /** Names of the fields that are still empty. */
  emptyErrors: readonly MessageKey[];
}

export interface SmartRebalanceRequest {
  type: typeof ExchangeOrderType.SR;
  subType: SmartRebalanceSubType;
  quote: string;
  investment: string;
  portfolio: { base: string; percent: string; condition?: string; condition_direction?: string }[];
  rebalance_enabled: boolean;
  rebalance_param: string;
  rebalance_trigger_type: SmartRebalanceMode;
  profit_stop_percentage?: string;
  loss_stop_percentage?: string;
  /** Id of a published portfolio that is taken whole. */
  index_id?: string;
}

/** Places of a new portfolio. A portfolio for two coins has both places from the start. */
const firstCoins = (subType: SmartRebalanceSubType): SRCoinEntry[] =>
  subType === SmartRebalanceSubType.double_coins ? [0, 1].map((index) => ({ index, percent: '0' })) : [];

function stateOf(invest: string, min: string, max: string): InvestState {
  const amount = new SafeDecimal(invest);
  const isLarge = max !== '' && amount.gt(max);
  return { state: amount.lt(min) ? 'small' : isLarge ? 'large' : 'normal', min, max };
}

/** All figures that follow from the fields and the coins. */
function userParams(form: SmartRebalanceForm, coins: readonly SRCoinEntry[]): SmartRebalanceUserParams {
  const { amount, balance: available, ...rules } = form;
  const balance = available ? NumberCommonUtils.formatterDecimalToStr(available, DECIMALS) : '';
  const [invest, investPercent] = TextAndSliderSyncTool.gridInvestAndInvestPercent(amount, balance, DECIMALS);
  const minInvest = String(SmartRebalanceMinInvestPerCoin * Math.max(LEAST_COINS, coins.length));
  const validCoins = coins.flatMap((coin) => (coin.symbol ? { ...coin, symbol: coin.symbol } : []));
  return {
    ...rules,
    orderType: ExchangeOrderType.SR,
    quote: SR_QUOTE,
    maxCount: form.subType === SmartRebalanceSubType.double_coins ? LEAST_COINS : SmartRebalanceMaxSupportCoin,
    coins,
    validCoins,
    validCount: validCoins.length,
    invest,
    investPercent,
    balance,
    minInvest,
    investState: stateOf(invest, minInvest, balance),
    emptyErrors: isSet(invest) ? [] : ['trading_total_investment'],
  };
}

/**
 * State of the form, with the coins of the portfolio. `setCoins` replaces all coins, `updateCoin` the coin at one
 * place.
 */
function useUserParams(form: SmartRebalanceForm, followed?: readonly SRCoinEntry[]) {
  const [coins, setCoins] = useState(() => followed ?? firstCoins(form.subType));
  const updateCoin = (coin: SRCoinEntry) =>
    setCoins((before) => before.map((each) => (each.index === coin.index ? coin : each)));
  return { params: userParams(form, coins), setCoins, updateCoin };
}

function coinCountError({ subType, validCount, maxCount }: SmartRebalanceUserParams, $st: TextLookup) {
  if (subType === SmartRebalanceSubType.double_coins) {
    return validCount < LEAST_COINS ? $st('smart_rebalance_to_choose_coin') : undefined;
  }
  if (validCount < LEAST_COINS) return $st('smart_rebalance_coin_need_more', { min: LEAST_COINS });
  return validCount > maxCount ? $st('smart_rebalance_coin_need_less', { max: maxCount }) : undefined;
}

/** Error text for the portfolio itself, whatever is invested in it. */
function portfolioError(coins: SmartRebalanceUserParams['validCoins'], $st: TextLookup): string | undefined {
  if (!isWhole(coins)) return $st('smart_rebalance_percent_can_not_more_than_one');
  const bases = new Set(coins.map(({ symbol }) => symbol.base));
  return bases.size < coins.length ? $st('smart_rebalance_can_not_has_same_coin') : undefined;
}

/** Checks the form and answers its request; throws the text of the first error. */
function getCreateOrderRequest(params: SmartRebalanceUserParams, $st: TextLookup): SmartRebalanceRequest {
  const { investState, minInvest, quote, validCoins } = params;
  if (params.emptyErrors.length > 0) throw $st('trade_params_not_fill_enough');
  const countError = coinCountError(params, $st);
  if (countError) throw countError;
  if (investState.state === 'small') throw $st('trade_error_low_cost', { cost: `${minInvest} ${quote}` });
  if (investState.state === 'large') throw balanceError(params.balance, minInvest, $st);
  const error = portfolioError(validCoins, $st);
  if (error) throw error;
  return {
    type: params.orderType,
    subType: params.subType,
    quote,
    investment: new SafeDecimal(params.invest).toString(),
    portfolio: validCoins.map(({ symbol, percent, condition, condition_direction }) => ({
      base: symbol.base,
      percent,
      condition,
      condition_direction,
    })),
    rebalance_enabled: params.rebalanceEnable,
    rebalance_param: params.rebalance_param,
    rebalance_trigger_type: params.rebalanceMode,
    profit_stop_percentage: params.stopProfitPercent,
    loss_stop_percentage: params.stopLossPercent,
  };
}

export const SmartRebalanceProcessor = { userParams, useUserParams, getCreateOrderRequest };
