import { useMemo } from 'react';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { useLatest } from '../../common/streamHooks';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { MartingaleLeastQuery } from '../../trade/api/botAdvice';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { MartingalePriceScaleType, MartingaleSubType } from '../../trade/wireBotSettings';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { balanceError } from '../balanceError';
import { type InvestState, investState } from '../investState';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';
import { MTG_QUOTE } from './limits';
import { checkRound, leastText, type RoundChecks, type RoundSettings, shownMinInvest } from './MartingaleAppProcessor';
import {
  checkDelay,
  customScaleText,
  type MartingaleCreateRequest,
  type MartingalePortfolioEntry,
  profitFraction,
  signalFields,
  stepFraction,
  stopsOf,
} from './MartingaleAppRequestProcessor';
import { type Asked, askService } from './serviceHooks';

/** Settings of a martingale bot with several coins, all against one quote coin. */
export interface MTGMultiSettings extends RoundSettings {
  MTGMultiCoins: { symbols: readonly SymbolRecord[] };
  /** Number of coins that may have a round at the same time. */
  max_active_coins: string;
  /** Number of a coin's safety orders that may wait at the same time. */
  max_active_safety_orders: string;
}

export interface MTGMultiForm extends MTGMultiSettings {
  tradeApi: TradeAPI;
  amount: AmountInput;
  /** Balance in the quote coin; absent until it is known. */
  balance?: string;
  /** Decimals of the investment. */
  precision: number;
}

export interface MinInvestInfo {
  /** Smallest investment; empty until it is known. */
  minInvest: string;
  minInvestDisplay: string;
  minInvestLoading: boolean;
  minInvestError: string;
}

export interface MTGMultiUserParams extends MTGMultiSettings, RoundChecks {
  invest: string;
  investPercent?: number;
  availableBalance: string;
  precision: number;
  minInvestInfo: MinInvestInfo;
  investState: InvestState;
}

/** Question to the service for the smallest investment, with the steps as they are typed. */
function leastQuery(form: MTGMultiSettings): MartingaleLeastQuery {
  const { symbols } = form.MTGMultiCoins;
  const { priceScaleParams: step } = form;
  return {
    exchange: ExchangeID.VURUDUZ2,
    base_list: symbols.map(({ base }) => base),
    quote: symbols[0]?.quote ?? '',
    max_active_coins: Number(form.max_active_coins),
    volume_scale: Number(form.volume_scale),
    max_active_safety_orders: Number(form.max_active_safety_orders),
    safety_orders: Number(form.safetyOrders),
    price_scale_type: form.priceScaleType,
    price_scale_param: typeof step === 'string' ? step : JSON.stringify({ data: step }),
  };
}

/**
 * Smallest investment, the higher sum that forms show for it, whether the answer is still awaited, and the reason why
 * there is none.
 */
export function useMTGMultiMinInvest(
  tradeApi: TradeAPI,
  query: MartingaleLeastQuery,
): [least: string, shown: string, isLoading: boolean, error: string] {
  const question = query.base_list.length > 0 ? JSON.stringify(query) : '';
  const answers = useMemo(
    () =>
      question
        ? askService('martingale least', () => tradeApi.queryMTGMultiMinInvest(JSON.parse(question)), '')
        : undefined,
    [tradeApi, question],
  );
  const [least, isLoading, error] = useLatest<Asked<string>>(answers, question) ?? ['', true, ''];
  return [least, shownMinInvest(least), isLoading, error];
}

/** All figures that the form of a bot with several coins shows beside its fields. */
function multiUserParams(
  { amount, balance, precision, tradeApi: _, ...form }: MTGMultiForm,
  minInvestInfo: MinInvestInfo,
): MTGMultiUserParams {
  const availableBalance = balance ? NumberCommonUtils.formatterDecimalToStr(balance, precision) : '';
  const [invest, investPercent] = TextAndSliderSyncTool.gridInvestAndInvestPercent(amount, availableBalance, precision);
  return {
    ...form,
    ...checkRound(form, invest),
    invest,
    investPercent,
    availableBalance,
    precision,
    minInvestInfo,
    investState: investState(invest, minInvestInfo.minInvest, availableBalance),
  };
}

export function MTGMultiAppProcessor(form: MTGMultiForm): MTGMultiUserParams {
  const [minInvest, minInvestDisplay, minInvestLoading, minInvestError] = useMTGMultiMinInvest(
    form.tradeApi,
    leastQuery(form),
  );
  return multiUserParams(form, { minInvest, minInvestDisplay, minInvestLoading, minInvestError });
}

export interface MTGMultiCreateRequest extends Omit<MartingaleCreateRequest, 'portfolio'> {
  portfolio: (MartingalePortfolioEntry & { max_active_safety_orders: number })[];
  is_multi: boolean;
  max_active_coins: string;
}

function priceScaleParam(params: MTGMultiUserParams, $st: TextLookup): string {
  const { priceScaleType, priceScaleParams: step } = params;
  if (typeof step !== 'string') {
    if (step.length === 0) throw $st('error_martingale_DIY_price_scale_length_low');
    return customScaleText(step);
  }
  // Coins have different prices, so a distance in money can't suit all of them: only a percentage can.
  return priceScaleType === MartingalePriceScaleType.percentage ? stepFraction(step, params, $st) : '';
}

/** Signals with which all coins begin together; with an indicator, each coin begins at its own signal. */
const BEGIN_TOGETHER = ['immediately', 'time_lapse'];

/** Checks the form and answers the request for a new bot with several coins; throws the text of the first error. */
export function MTGMultiRequestProcessor(params: MTGMultiUserParams, $st: TextLookup): MTGMultiCreateRequest {
  const { symbols } = params.MTGMultiCoins;
  const { signal, safetyOrderError, priceScaleParams: step, max_active_coins } = params;
  const price_scale_param = priceScaleParam(params, $st);
  const take_profit_ratio = profitFraction(params, $st);
  if (params.investState.state === 'small') {
    throw $st('trade_error_low_cost', { cost: leastText(params.minInvestInfo.minInvestDisplay, MTG_QUOTE) });
  }
  if (params.investState.state === 'large') {
    throw balanceError(params.availableBalance, params.minInvestInfo.minInvest, $st);
  }
  if (safetyOrderError) {
    throw $st('number_input_range_error', { min: safetyOrderError.min, max: safetyOrderError.max });
  }
  checkDelay(signal, $st);
  if (signal && BEGIN_TOGETHER.includes(signal.type) && Number(max_active_coins) !== symbols.length) {
    throw $st('martingale_max_active_coins_error');
  }
  const safety_orders = typeof step === 'string' ? Number(params.safetyOrders) : step.length - 1;
  const max_active_safety_orders = Number(params.max_active_safety_orders);
  if (max_active_safety_orders > safety_orders) throw $st('martingale_max_active_safet_order_error');
  return {
    ...stopsOf(params, $st),
    sub_order_type: params.sub_order_type ?? MartingaleSubType.normal,
    type: ExchangeOrderType.martingale,
    quote: symbols[0]?.quote ?? '',
    portfolio: symbols.map(({ base }) => ({
      base,
      price_scale_type: params.priceScaleType,
      price_scale_param,
      take_profit_ratio,
      safety_orders,
      max_active_safety_orders,
      ...signalFields(signal),
      volume_scale: params.volume_scale || undefined,
    })),
    quote_total_investment: params.invest,
    is_multi: symbols.length > 1,
    max_active_coins,
  };
}
