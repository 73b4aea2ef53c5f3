import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend } from '../../trade/wireBotSettings';
import { ExchangeID } from '../../trade/wireExchangeIds';
import type { LeverageLevels } from '../arbitrage/leverageLevels';
import {
  type CheckedGrid,
  checkCommonParamsByLocal,
  checkRequiredParamsEmpty,
  MOST_OF_OTHERS,
} from '../grid/createCheck';
import { type GridProRequestParams, type GridSettings, startPrice } from '../grid/createRequest';
import { rangeFigures } from '../grid/GridClassicProcessor';
import { type InvestState, investState } from '../investState';
import { isSet } from '../isSet';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';
import { BITGET_FEE, futureMarginInfo, type MarginInfo } from './marginCalculators';

/*
 * This file is for the first grids with contracts, which trade on other exchanges. Their investment includes what is
 * borrowed.
 */

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL } = SafeDecimal;

export interface FutureGridForm extends Omit<GridSettings, 'useAllCoins' | 'earnCoin' | 'earnCoinDisplay'> {
  market: string;
  amount: AmountInput;
  /** Balance in the quote coin, as a decimal text; absent until it is known. */
  quoteAvailable?: string;
  leverageRate: number;
  /**
   * Highest price that the exchange takes, as a multiple of the current one; `multiplierDown` is that for the lowest
   * price.
   */
  multiplierUp?: string;
  multiplierDown?: string;
}

export interface FutureGridAnswers {
  /** Fee rate of the exchange for orders that don't wait; empty while it isn't known. */
  takerFee: string;
  /** Smallest investment; empty while it isn't known. */
  minInvest: string;
  levels?: LeverageLevels;
}

export interface FutureGridParams extends CheckedGrid, MarginInfo {
  form: FutureGridForm;
  /** Fee rate as the form shows it. */
  fee: string;
  investPercent?: number;
  investState: InvestState;
  /** Margin that the user pays in; `debtInvest` is the sum that is borrowed. */
  earnInvest: string;
  debtInvest: string;
}

/**
 * Fee rate to show, and the one that figures count with. One exchange pays for orders that wait, and another has the
 * same rate for all.
 */
export function feesOf(market: string, takerFee: string): { fee: string; calculateFee: string } {
  if (market === ExchangeID.BITGET) return { fee: BITGET_FEE, calculateFee: BITGET_FEE };
  return { fee: takerFee, calculateFee: market === ExchangeID.BYBIT && takerFee ? '0' : takerFee };
}

/** Smallest investment: the smallest margin in whole price steps, times the leverage. */
const leastOf = (minInvest: string, leverage: number, precision: number): string =>
  minInvest &&
  formatterDecimalToStr(
    new SafeDecimal(minInvest).div(leverage).toDecimalPlaces(precision, ROUND_CEIL).mul(leverage),
    precision,
    ROUND_CEIL,
  );

export function futureGridParams(form: FutureGridForm, answers: FutureGridAnswers): FutureGridParams {
  const { symbol, top, bottom, count, leverageRate: leverage, market, quoteAvailable } = form;
  const { precision, quote } = symbol;
  const { fee, calculateFee } = feesOf(market, answers.takerFee);
  const totalAvailable = quoteAvailable
    ? formatterDecimalToStr(SafeDecimal.mul(formatterDecimalToStr(quoteAvailable, precision), leverage), precision)
    : '';
  const [invest, investPercent] = TextAndSliderSyncTool.gridInvestAndInvestPercent(
    form.amount,
    totalAvailable,
    precision,
  );
  const minInvest = leastOf(answers.minInvest, leverage, precision);
  const earnInvest = invest && formatterDecimalToStr(new SafeDecimal(invest).div(leverage), precision);
  const isAllowed = new SafeDecimal(count).lte(MOST_OF_OTHERS);
  const grid = { ...form, invest, leverage, fee, price: startPrice(form), available: quoteAvailable ?? '' };
  return {
    ...form,
    ...rangeFigures({ ...form, maxGrids: MOST_OF_OTHERS }, calculateFee, precision),
    ...(isAllowed ? futureMarginInfo(market, grid, answers.levels) : { liquidationPrice: '' }),
    form,
    earnCoin: quote,
    earnCoinDisplay: quote,
    useAllCoins: false,
    maxGrids: MOST_OF_OTHERS,
    fee,
    feeError: '',
    minInvest,
    totalAvailable,
    invest,
    investPercent,
    investState: investState(invest, minInvest, totalAvailable),
    earnInvest,
    debtInvest: invest && formatterDecimalToStr(new SafeDecimal(invest).sub(earnInvest), precision),
    emptyErrors: [
      ...checkRequiredParamsEmpty(top, bottom, count),
      ...(isSet(invest) ? [] : (['trading_total_investment'] as const)),
    ],
  };
}

/** Checks the width of the price range around the grid's start: the more leverage, the narrower it must be. */
function checkRange(form: FutureGridForm, $st: TextLookup): void {
  const { symbol, trend, top, bottom, leverageRate, multiplierUp, multiplierDown } = form;
  const price = new SafeDecimal(startPrice(form));
  const share = new SafeDecimal(1).div(leverageRate);
  const highest = (top: SafeDecimal) => (multiplierUp ? SafeDecimal.min(top, price.mul(multiplierUp)) : top);
  const lowest = (bottom: SafeDecimal) =>
    multiplierDown ? SafeDecimal.max(bottom, price.mul(multiplierDown)) : bottom;
  const checkBottom = (min: SafeDecimal) => {
    if (min.gt(bottom)) {
      throw $st('grid_future_low_bottom', { min: formatterDecimalToStr(min, symbol.precision, ROUND_CEIL) });
    }
  };
  const checkTop = (max: SafeDecimal) => {
    if (max.lt(top)) throw $st('grid_future_high_top', { max: formatterDecimalToStr(max, symbol.precision) });
  };
  if (trend === GridFuturesTrend.long) {
    const left = new SafeDecimal(1).sub(share);
    checkBottom(lowest(price.mul(left)));
    // Without leverage nothing is borrowed, so the range can reach as high as the user likes.
    if (left.gt(0)) checkTop(highest(new SafeDecimal(bottom).div(left).mul(2).sub(bottom)));
  } else {
    const more = share.add(1);
    checkTop(highest(price.mul(more)));
    checkBottom(lowest(new SafeDecimal(top).div(more).mul(2).sub(top)));
  }
}

/** Checks the form and answers the request for a new grid; throws the text of the first error. */
export function futureGridRequest(params: FutureGridParams, $st: TextLookup): GridProRequestParams {
  const request = checkCommonParamsByLocal(params, $st);
  const { form, maxLeverageRate, maxPosition, liquidationPrice, invest, earnInvest } = params;
  const { leverageRate, symbol, trend, top, bottom } = form;
  if (maxLeverageRate !== undefined && maxLeverageRate < leverageRate) {
    throw $st('gird_future_leverage_rate_greater_than_max', { max: maxLeverageRate });
  }
  if (maxPosition !== undefined && new SafeDecimal(invest).gt(maxPosition)) {
    throw $st('EXCEED_MAX_POSITION', { max: maxPosition });
  }
  checkRange(form, $st);
  // An unknown price must not count as 0: that would pass every long grid and refuse every short one.
  if (!liquidationPrice) throw $st('grid_future_liquidation_unknown');
  const end = new SafeDecimal(liquidationPrice);
  if (trend === GridFuturesTrend.long) {
    if (end.gte(bottom)) throw $st('liquidation_price_need_less_than_bottom');
  } else if (end.gt(0) && end.lte(top)) throw $st('liquidation_price_need_greater_than_top');
  return {
    ...request,
    leverage: String(leverageRate),
    base_total_investment: '0',
    quote_total_investment: formatterDecimalToStr(earnInvest, symbol.precision),
  };
}
