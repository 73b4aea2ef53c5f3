import type { MessageKey } from '@/locales/en';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import type { WireLoanTerms } from '../../trade/wireAdvice';
import { GridFuturesTrend } from '../../trade/wireBotSettings';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import {
  type CheckedGrid,
  checkCommonParamsByLocal,
  checkRequiredParamsEmpty,
  MOST_OF_OTHERS,
} from '../grid/createCheck';
import { type GridProRequestParams, type GridSettings, startPrice } from '../grid/createRequest';
import { rangeFigures } from '../grid/GridClassicProcessor';
import { calculateLiquidationPrice } from '../grid/liquidation';
import { getPerGridValume } from '../grid/position';
import type { FeeState } from '../grid/serviceQueries';
import { type InvestState, investState } from '../investState';
import { isSet } from '../isSet';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';

/*
 * This file is for grids that trade with borrowed coins. The investment of a leveraged grid includes what is borrowed.
 * The investment of a loan grid is pledged, and the other coin is borrowed for it.
 */

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL } = SafeDecimal;

export interface BorrowingGridForm extends Omit<GridSettings, 'useAllCoins'> {
  amount: AmountInput;
  /**
   * Balance in the base coin; `quoteAvailable` is that in the quote coin. Both are decimal texts, absent until they are
   * known.
   */
  baseAvailable?: string;
  quoteAvailable?: string;
  /** For a leveraged grid, investment divided by the user's own money; for a loan grid, loan divided by pledge. */
  leverageRate: number;
}

export interface BorrowingGridAnswers {
  fee: FeeState;
  /** Smallest investment; empty while it isn't known. */
  minInvest: string;
  loan?: WireLoanTerms;
}

export interface BorrowingGridParams extends CheckedGrid {
  leverageRate: number;
  /** Position of the slider, from 0 to 1; absent while it stays where the user has left it. */
  investPercent?: number;
  investState: InvestState;
  debtCoin: string;
  /** Most that can be borrowed; empty until the balance is known. */
  debtAvailable: string;
  /** Sum that the user pays in; `debtInvest` is the sum that is borrowed. */
  earnInvest: string;
  debtInvest: string;
  /** Interest of the loan, as a percentage; "--" while it isn't known. */
  debtRate: string;
  /** Price at which the grid is closed by force; empty where there is none, or while it isn't known. */
  liquidationPrice: string;
}

const isLeveraged = ({ botType }: Pick<GridSettings, 'botType'>): boolean =>
  botType === ExchangeOrderType.gridLeverage || botType === ExchangeOrderType.gridLeverageShort;

/**
 * Coins of a grid that borrows, with their decimals. A long grid borrows what it buys with, a short one what it sells.
 */
function coinsOf({ symbol, trend, earnCoin }: BorrowingGridForm) {
  const borrowsQuote = trend === GridFuturesTrend.long;
  return {
    borrowsQuote,
    earnsBase: earnCoin === symbol.base,
    debtCoin: borrowsQuote ? symbol.quote : symbol.base,
    debtPrecision: borrowsQuote ? symbol.precision : symbol.amount,
    earnPrecision: earnCoin === symbol.base ? symbol.amount : symbol.precision,
  };
}

export const borrowedCoin = (form: BorrowingGridForm): string => coinsOf(form).debtCoin;

/** Loan for a pledge: the pledge's value in the borrowed coin, times the leverage. Undefined without a price. */
function loanFor(pledge: string, form: BorrowingGridForm): SafeDecimal | undefined {
  const price = startPrice(form);
  if (!pledge || !isSet(price)) return undefined;
  const loan = SafeDecimal.mul(pledge, form.leverageRate);
  return coinsOf(form).borrowsQuote ? loan.mul(price) : loan.div(price);
}

function available(form: BorrowingGridForm): { debtAvailable: string; totalAvailable: string } {
  const { earnsBase, debtPrecision, earnPrecision } = coinsOf(form);
  const own = earnsBase ? form.baseAvailable : form.quoteAvailable;
  if (!own) return { debtAvailable: '', totalAvailable: '' };
  if (!isLeveraged(form)) {
    const loan = loanFor(own, form);
    return {
      debtAvailable: loan ? formatterDecimalToStr(loan, debtPrecision) : '',
      totalAvailable: formatterDecimalToStr(own, earnPrecision),
    };
  }
  const debtAvailable = formatterDecimalToStr(SafeDecimal.mul(own, form.leverageRate - 1), debtPrecision);
  return {
    debtAvailable,
    totalAvailable: formatterDecimalToStr(new SafeDecimal(own).add(debtAvailable), earnPrecision),
  };
}

function partsOf(invest: string, form: BorrowingGridForm): { earnInvest: string; debtInvest: string } {
  const { debtPrecision, earnPrecision } = coinsOf(form);
  if (!invest) return { earnInvest: '', debtInvest: '' };
  if (!isLeveraged(form)) {
    const loan = loanFor(invest, form);
    return { earnInvest: invest, debtInvest: loan ? formatterDecimalToStr(loan, debtPrecision) : '' };
  }
  const earnInvest = formatterDecimalToStr(new SafeDecimal(invest).div(form.leverageRate), earnPrecision, ROUND_CEIL);
  return { earnInvest, debtInvest: formatterDecimalToStr(new SafeDecimal(invest).sub(earnInvest), debtPrecision) };
}

/** Price at which the grid's coins no longer cover what it owes. */
function liquidationPriceOf(invest: string, form: BorrowingGridForm, loan: WireLoanTerms | undefined): string {
  const { borrowsQuote, earnsBase } = coinsOf(form);
  const leveraged = isLeveraged(form);
  const debt = leveraged
    ? new SafeDecimal(invest).sub(new SafeDecimal(invest).div(form.leverageRate))
    : loanFor(invest, form);
  if (!isSet(invest) || !debt) return '';
  // A leveraged grid trades with all of its investment, a loan grid with the loan alone.
  const traded = leveraged ? new SafeDecimal(invest) : debt;
  const inBase = leveraged ? earnsBase : !borrowsQuote;
  const coins = inBase ? { base: traded, quote: 0 } : { base: 0, quote: traded };
  const perVolume = getPerGridValume(form, coins, startPrice(form));
  if (!perVolume) return '';
  return calculateLiquidationPrice({
    ...form,
    trend: borrowsQuote ? 'long' : 'short',
    perVolume,
    loanValue: debt,
    liquidationBar: isSet(loan?.liquidation_bar) ? (loan?.liquidation_bar ?? 1) : 1,
    baseAmount: !leveraged && earnsBase ? invest : 0,
    quoteAmount: !leveraged && !earnsBase ? invest : 0,
  });
}

/**
 * Interest of the loan as text. Two digits are enough to compare by; rounded up, the shown interest is never lower than
 * the real one.
 */
function debtRateOf(form: BorrowingGridForm, loan: WireLoanTerms | undefined): string {
  const rate = coinsOf(form).borrowsQuote ? loan?.quote_debt_rate : loan?.base_debt_rate;
  if (rate === undefined || rate === null || rate === '') return '--';
  return `${SafeDecimal.mul(rate, 100).toSD(2, ROUND_CEIL)}%`;
}

/**
 * All figures that the form shows beside its fields. A number of prices that the form refuses has no figures: a long
 * ladder would freeze the app.
 */
export function borrowingGridParams(form: BorrowingGridForm, answers: BorrowingGridAnswers): BorrowingGridParams {
  const { amount, baseAvailable, quoteAvailable, ...settings } = form;
  const { top, bottom, count, symbol } = form;
  const { fee, error: feeError } = answers.fee;
  const { debtCoin, earnPrecision } = coinsOf(form);
  const { debtAvailable, totalAvailable } = available(form);
  const [invest, investPercent] = TextAndSliderSyncTool.gridInvestAndInvestPercent(
    amount,
    totalAvailable,
    earnPrecision,
  );
  const missing: MessageKey = isLeveraged(form) ? 'trade_leverage_invest' : 'trade_pledge_invest';
  const isAllowed = new SafeDecimal(count).lte(MOST_OF_OTHERS);
  return {
    ...settings,
    ...rangeFigures({ ...form, maxGrids: MOST_OF_OTHERS }, fee, symbol.precision),
    ...partsOf(invest, form),
    useAllCoins: false,
    maxGrids: MOST_OF_OTHERS,
    feeError,
    minInvest: answers.minInvest,
    invest,
    investPercent,
    investState: investState(invest, answers.minInvest, totalAvailable),
    emptyErrors: [...checkRequiredParamsEmpty(top, bottom, count), ...(isSet(invest) ? [] : [missing])],
    debtCoin,
    debtAvailable,
    totalAvailable,
    debtRate: debtRateOf(form, answers.loan),
    liquidationPrice: isAllowed ? liquidationPriceOf(invest, form, answers.loan) : '',
  };
}

/** Checks the form and answers the request for a new grid; throws the text of the first error. */
export function borrowingGridRequest(params: BorrowingGridParams, $st: TextLookup): GridProRequestParams {
  const request = checkCommonParamsByLocal(params, $st);
  const { symbol, earnCoin, earnInvest, leverageRate, top, bottom, trend, triggerPrice } = params;
  const price = new SafeDecimal(startPrice(params));
  // Beyond the end towards which it trades, a grid has no orders.
  if (trend === GridFuturesTrend.long ? price.gte(top) : price.lte(bottom)) {
    throw $st(isSet(triggerPrice) ? 'grid_error_triggle_price_not_in_range' : 'grid_error_current_price_not_in_range');
  }
  const earnsBase = earnCoin === symbol.base;
  return {
    ...request,
    leverage: String(leverageRate),
    base_total_investment: earnsBase ? formatterDecimalToStr(earnInvest, symbol.amount) : '0',
    quote_total_investment: earnsBase ? '0' : formatterDecimalToStr(earnInvest, symbol.precision),
  };
}
