import { useMemo } from 'react';
import { percentText } from '@/lib/common/figures';
import type { MessageKey } from '@/locales/en';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import { useLatest, useSubject } from '../../common/streamHooks';
import type { IGBalanceAnswer } from '../../trade/api/gridChecks';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { balanceError } from '../balanceError';
import { type InvestState, investState } from '../investState';
import { isSet } from '../isSet';
import { refusedAmounts } from '../refusedAmounts';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';
import type { FieldErrors } from './createCheck';
import { getConditionDirection, sentNumber } from './createRequest';
import { pairTexts } from './gridBalance';
import { type InfinityGrid, type InfinityServices, InvestCoinType, queryLeastInvest } from './infinityQueries';
import { useFeeRate } from './serviceHooks';
import type { FeeState } from './serviceQueries';
import { totalBalance } from './totalBalance';

const MOST_RATE = '0.1';
/** Lowest profit per grid for which the service tells a smallest investment, as a fraction. */
const LEAST_ASKED_RATE = '0.001';

/** Input in the form of an infinity grid, which has a lower price but no upper one. */
export interface InfinityForm extends Omit<InfinityGrid, 'invest'> {
  amount: AmountInput;
  takeProfitPrice?: string;
  stopLostPrice?: string;
  /** Latest price; empty until it is known. */
  currentPrice: string;
}

export interface InfinityUserParams extends Omit<InfinityForm, 'amount'> {
  invest: string;
  /** Position of the slider, from 0 to 1; absent while it stays where the user has left it. */
  investPercent?: number;
  investState: InvestState;
  /**
   * Balance that the investment may use, in the quote coin. Empty while it isn't known, as are `minInvest` and `fee`.
   */
  totalAvailable: string;
  minInvest: string;
  fee: string;
  /** Reason why there is no fee rate yet. */
  feeError: string;
  /** Names of the fields that are still empty, in the form's order. */
  emptyErrors: readonly MessageKey[];
  balanceDisplay: string;
  /** Balances of the single coins, only where both coins pay. */
  balanceDescDisplay: string;
}

const startPrice = ({ condition, currentPrice }: Pick<InfinityForm, 'condition' | 'currentPrice'>): string =>
  condition && isSet(condition) ? condition : currentPrice;

function totalOf(form: InfinityForm): string {
  const { baseAvailable, quoteAvailable, investCoinType, symbol } = form;
  if (baseAvailable === undefined || quoteAvailable === undefined) return '';
  const price = startPrice(form);
  const base = investCoinType === InvestCoinType.quote ? '0' : baseAvailable;
  const quote = investCoinType === InvestCoinType.base ? '0' : quoteAvailable;
  const total = totalBalance(base, quote, price);
  return total && NumberCommonUtils.formatterDecimalToStr(total, symbol.precision);
}

/** All figures that the form of an infinity grid shows beside its fields. */
export function infinityUserParams(
  { amount, ...form }: InfinityForm,
  { fee, error }: FeeState,
  minInvest: string,
): InfinityUserParams {
  const { symbol, low, rate, baseAvailable: base, quoteAvailable: quote } = form;
  const total = totalOf({ amount, ...form });
  const [invest, investPercent] = TextAndSliderSyncTool.gridInvestAndInvestPercent(amount, total, symbol.precision);
  const [balanceDisplay, balanceDescDisplay] = total ? pairTexts({ total, base, quote }, symbol) : ['', ''];
  const needed: [MessageKey, string][] = [
    ['trade_lower_price', low],
    ['grid_profit_per_grid', rate],
    ['trade_investment', invest],
  ];
  return {
    ...form,
    invest,
    investPercent,
    investState: investState(invest, minInvest, total),
    totalAvailable: total,
    minInvest,
    fee,
    feeError: error,
    emptyErrors: needed.filter(([, value]) => !isSet(value)).map(([key]) => key),
    balanceDisplay,
    balanceDescDisplay: form.investCoinType === InvestCoinType.both ? balanceDescDisplay : '',
  };
}

/** State of the form of an infinity grid, with the answers of the services. */
function useUserParams(form: InfinityForm, { market, tradeAPI }: InfinityServices): InfinityUserParams {
  const { symbol, low, rate } = form;
  const feeState = useFeeRate(symbol, tradeAPI);
  const profit = new SafeDecimal(rate);
  const canAsk = isSet(low) && profit.gte(LEAST_ASKED_RATE) && profit.lte(MOST_RATE);
  const refused = useSubject(refusedAmounts);
  const question = canAsk ? JSON.stringify([symbol.symbol, low, rate, refused]) : '';
  // biome-ignore lint/correctness/useExhaustiveDependencies: `question` tells when the grid is another one
  const answer = useMemo(
    () => (question ? queryLeastInvest({ symbol, low, rate }, { market, tradeAPI }) : undefined),
    [question, market, tradeAPI],
  );
  return infinityUserParams(form, feeState, useLatest(answer, question) ?? '');
}

type RateParams = Pick<InfinityUserParams, 'rate' | 'fee'>;

/** Error text for a typed profit per grid. Each grid must earn back the fees of its two trades. */
export function infinityRateError({ rate, fee }: RateParams, $st: TextLookup): string | undefined {
  if (!isSet(rate) || fee === '') return undefined;
  const least = SafeDecimal.mul(fee, 2);
  const profit = new SafeDecimal(rate);
  if (profit.gte(least) && profit.lte(MOST_RATE)) return undefined;
  return $st('ig_trading_rate_range_error', { min: percentText(least.mul(100)) });
}

type StopParams = Pick<InfinityUserParams, 'low' | 'condition' | 'currentPrice' | 'takeProfitPrice' | 'stopLostPrice'>;

/** Error texts for the take-profit and stop-loss price of an infinity grid. */
export function infinityStopErrors(params: StopParams, $st: TextLookup): Pick<FieldErrors, 'takeProfit' | 'stopLoss'> {
  const { low, takeProfitPrice, stopLostPrice } = params;
  const price = startPrice(params);
  if (!isSet(price)) return {};
  const stopLoss = isSet(stopLostPrice) ? new SafeDecimal(stopLostPrice) : undefined;
  const isTooLow = isSet(takeProfitPrice) && new SafeDecimal(takeProfitPrice).lte(price);
  return {
    takeProfit: isTooLow ? $st('grid_bullish_take_profit_error_current_price') : undefined,
    stopLoss:
      isSet(low) && stopLoss?.gte(low)
        ? $st('ig_stop_loss_above_lower_price')
        : stopLoss?.gte(price)
          ? $st('grid_bullish_stop_loss_error_current_price')
          : undefined,
  };
}

/** Text of the first error in the form; empty when there is none. */
function checkLocalError(params: InfinityUserParams, $st: TextLookup): string {
  const { emptyErrors, feeError, minInvest, symbol, currentPrice } = params;
  if (emptyErrors.length > 0) return $st('trade_params_not_fill_enough');
  const { state } = params.investState;
  if (state === 'small') return $st('trade_error_low_amount', { amount: `${minInvest} ${symbol.quote}` });
  if (state === 'large') return balanceError(params.totalAvailable, minInvest, $st);
  if (!isSet(currentPrice)) return $st('trade_query_ticker_error');

  const { takeProfit, stopLoss } = infinityStopErrors(params, $st);
  if (takeProfit || stopLoss) return takeProfit ?? stopLoss ?? '';
  if (feeError) return $st('trade_error_query_fee', { error: feeError });
  return infinityRateError(params, $st) ?? '';
}

/** Request for an infinity grid that the service has just approved. */
const getCreateOrderRequest = (params: InfinityUserParams, { invest, invest_allocate }: IGBalanceAnswer) => ({
  type: ExchangeOrderType.ig,
  base: params.symbol.base,
  quote: params.symbol.quote,
  invest: new SafeDecimal(invest).toString(),
  invest_allocate: new SafeDecimal(invest_allocate).toString(),
  bottom: sentNumber(params.low),
  rate: sentNumber(params.rate),
  invest_coin: params.investCoinType,
  profit_stop: sentNumber(params.takeProfitPrice) ?? '',
  loss_stop: sentNumber(params.stopLostPrice) ?? '',
  condition: sentNumber(params.condition),
  condition_direction: getConditionDirection(params.condition, params.currentPrice),
});

/** Form of an infinity grid, which has no upper price. */
export const GridInfinityProcessor = { useUserParams, checkLocalError, getCreateOrderRequest };
