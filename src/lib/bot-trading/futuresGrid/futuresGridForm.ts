import type { MessageKey } from '@/locales/en';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend, GridStopType } from '../../trade/wireBotSettings';
import { type CheckedGrid, checkRequiredParamsEmpty } from '../grid/createCheck';
import type { GridSettings } from '../grid/createRequest';
import { type FeeState, NO_FEE_YET } from '../grid/serviceQueries';
import { type InvestState, investState } from '../investState';
import { isSet } from '../isSet';
import { calcMaxQuote, calcMinQuote, costDecimals, type QuoteToUInfo, toQuote } from './conversion';
import { GridV4FuturesMaxGrids, GridV4FuturesMinGrids, type TradeInfo } from './tradeInfo';

type MovingRange = Pick<
  GridSettings,
  'movingIndicatorType' | 'movingIndicatorInterval' | 'movingIndicatorParam' | 'movingTrailingUpParam'
>;

type Shared = Pick<
  GridSettings,
  | 'botType'
  | 'top'
  | 'bottom'
  | 'count'
  | 'gridType'
  | 'trend'
  | 'currentPrice'
  | 'triggerPrice'
  | 'triggerDirection'
  | 'openPriceLimit'
  | 'takeProfitPrice'
  | 'takeProfitLimitPrice'
  | 'tpStopType'
  | 'takeProfitDelay'
  | 'stopLostPrice'
  | 'stopLostLimitPrice'
  | 'stopLostHighPrice'
  | 'stopLostLimitHighPrice'
  | 'slStopType'
  | 'stopLostDelay'
>;

/** Input in the form of a futures grid: decimal texts, which are empty or absent where nothing is set. */
export interface FuturesGridForm extends Shared {
  symbolInfo: SymbolRecord;
  leverage: string;
  invest: string;
  /** Coin that the investment is typed in. */
  invest_coin: string;
  /** Coin in which the form shows the investment. */
  ui_invest_coin?: string;
  /** Balance in the coin that the investment is typed in; absent until it is known. */
  quoteAvailable?: string;
  /** True when the exchange keeps a part of the investment as a reserve, false when the user types the reserve. */
  extraMargin: boolean;
  extraMarginAmount?: string;
  movingInfo?: MovingRange;
  aiSlippage?: string;
  enableSlippage?: boolean;
  /** Whether the new grid copies another bot. */
  is_copy_bot?: boolean;
  /** Whether the form follows prices. */
  isActive?: boolean;
  tradeAPI: TradeAPI;
  $st: TextLookup;
}

export interface FuturesGridAnswers {
  fee: FeeState;
  quoteToUInfo: QuoteToUInfo;
  tradeInfo?: TradeInfo;
}

/**
 * Figures that the form of a futures grid shows, and that its request is made of. Amounts are in the quote coin, except
 * for the limits of the investment.
 */
export interface FuturesGridParams extends CheckedGrid {
  quoteAvailable: string;
  fee: string;
  calculateFee: string;
  leverage: string;
  /** Limits of the investment, in the coin that it is typed in. */
  investState: InvestState;
  maxInvest: string;
  earnPrecision: number;
  enableCreate: boolean;
  liquidationPrice?: string;
}

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL } = SafeDecimal;

/** Smallest and largest investment, in the coin that it is typed in; empty while they aren't known. */
export function investBounds(
  tradeInfo: TradeInfo | undefined,
  symbol: SymbolRecord,
  { needTransfer, quoToUSymbol, quoteToUPrice }: QuoteToUInfo,
): [min: string, max: string] {
  if (!tradeInfo || (needTransfer && !quoteToUPrice)) return ['', ''];
  const min = formatterDecimalToStr(tradeInfo.min_investment, costDecimals(symbol), ROUND_CEIL);
  const max = formatterDecimalToStr(tradeInfo.max_investment, costDecimals(symbol));
  if (!needTransfer) return [min, max];
  const decimals = costDecimals(quoToUSymbol);
  return [
    formatterDecimalToStr(calcMinQuote(min, quoteToUPrice), decimals, ROUND_CEIL),
    formatterDecimalToStr(calcMaxQuote(max, quoteToUPrice, Number.POSITIVE_INFINITY), decimals),
  ];
}

function canCreate(params: Omit<FuturesGridParams, 'enableCreate'>, isAnswered: boolean): boolean {
  const { top, bottom, count, realMaxGrids, invest, investState: bounds, leverage } = params;
  const rows = new SafeDecimal(count).toNumber();
  const isRange = isSet(bottom) && new SafeDecimal(bottom).lt(top);
  const isCount = Number.isInteger(rows) && rows >= GridV4FuturesMinGrids && rows <= realMaxGrids;
  return isRange && isCount && isAnswered && isSet(invest) && bounds.state === 'normal' && isSet(leverage);
}

/** All figures that the form of a futures grid shows beside its fields. */
export function futuresGridParams(
  form: FuturesGridForm,
  { fee: feeState, quoteToUInfo, tradeInfo }: FuturesGridAnswers,
  figures: Pick<CheckedGrid, 'profitPerGrid' | 'realMaxGrids'>,
): FuturesGridParams {
  const { symbolInfo: symbol, top, bottom, count, trend } = form;
  const earnPrecision = costDecimals(symbol);
  const invest = toQuote(form.invest, quoteToUInfo, earnPrecision);
  const available = toQuote(form.quoteAvailable ?? '', quoteToUInfo, earnPrecision);
  const [minInvest, maxInvest] = investBounds(tradeInfo, symbol, quoteToUInfo);
  const missing: MessageKey[] = isSet(invest) ? [] : ['trade_investment'];
  const liquidationPrice =
    trend === GridFuturesTrend.long
      ? tradeInfo?.estimate_liquidation_price_down
      : tradeInfo?.estimate_liquidation_price_up;
  const params = {
    botType: form.botType,
    symbol,
    top,
    bottom,
    count,
    gridType: form.gridType,
    trend,
    earnCoin: symbol.quote,
    earnCoinDisplay: symbol.quoteDisplay,
    currentPrice: form.currentPrice,
    triggerPrice: form.triggerPrice ?? '',
    triggerDirection: form.triggerDirection,
    openPriceLimit: form.openPriceLimit ?? '',
    takeProfitPrice: form.takeProfitPrice ?? '',
    takeProfitLimitPrice: form.takeProfitLimitPrice,
    tpStopType: form.tpStopType ?? GridStopType.price,
    takeProfitDelay: form.takeProfitDelay,
    stopLostPrice: form.stopLostPrice ?? '',
    stopLostLimitPrice: form.stopLostLimitPrice,
    stopLostHighPrice: form.stopLostHighPrice ?? '',
    stopLostLimitHighPrice: form.stopLostLimitHighPrice,
    slStopType: form.slStopType ?? GridStopType.price,
    stopLostDelay: form.stopLostDelay,
    useAllCoins: false,
    leverage: form.leverage,
    invest,
    quoteAvailable: available,
    totalAvailable: available,
    fee: feeState.fee,
    calculateFee: feeState.fee,
    feeError: feeState.error,
    maxGrids: GridV4FuturesMaxGrids,
    ...figures,
    minInvest,
    maxInvest,
    investState: investState(form.invest, minInvest, maxInvest),
    earnPrecision,
    emptyErrors: [...checkRequiredParamsEmpty(top, bottom, count), ...missing],
    liquidationPrice: liquidationPrice ? String(liquidationPrice) : undefined,
  };
  return { ...params, enableCreate: canCreate(params, tradeInfo !== undefined && feeState !== NO_FEE_YET) };
}
