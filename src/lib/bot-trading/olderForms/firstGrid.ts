import type { MessageKey } from '@/locales/en';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { checkRequiredParamsEmpty, MOST_OF_OTHERS } from '../grid/createCheck';
import { sentNumber } from '../grid/createRequest';
import { rangeFigures } from '../grid/GridClassicProcessor';
import { checkBalanceEnoughRequest, type GridFunds } from '../grid/gridBalance';
import { type InvestState, investState } from '../investState';
import { isSet } from '../isSet';
import { SimpleTrading } from '../SimpleTrading';

/**
 * Input for the first type of grid: the user types the amount of each order, and the grid takes the coins as they are.
 */
export interface FirstGridForm {
  symbol: SymbolRecord;
  top: string;
  bottom: string;
  count: string;
  perVolume: string;
  stopLostPrice?: string;
  /** Fee rate as a fraction; empty until it is known. */
  fee: string;
  currentPrice?: string;
}

/** Smallest order at the lower price; empty while there is none. */
function leastVolume({ symbol, bottom }: FirstGridForm): string {
  const least = isSet(bottom) ? SimpleTrading.getMinAmount(symbol, bottom) : undefined;
  return least ? NumberCommonUtils.formatterDecimalToStr(least, symbol.amount, SafeDecimal.ROUND_CEIL) : '';
}

/** Figures that the form shows beside its fields. */
export function firstGridFigures(form: FirstGridForm) {
  const { top, bottom, count, perVolume, fee, symbol } = form;
  const minInvest = leastVolume(form);
  const state: InvestState = investState(isSet(perVolume) ? perVolume : '', minInvest, '');
  const missing: MessageKey[] = isSet(perVolume) ? [] : ['trade_grid_per_volume'];
  const range = { top, bottom, count, gridType: 'arithmetic', maxGrids: MOST_OF_OTHERS } as const;
  return {
    minInvest,
    investState: state,
    emptyErrors: [...checkRequiredParamsEmpty(top, bottom, count), ...missing],
    ...rangeFigures(range, fee, symbol.precision),
  };
}

/** Checks the form and answers the request for a new grid; throws the text of the first error. */
export function firstGridRequest(form: FirstGridForm, funds: GridFunds, $st: TextLookup) {
  const { symbol, top, bottom, count, perVolume, stopLostPrice = '', fee, currentPrice } = form;
  const grid = { top, bottom, count, perVolume, stopPrice: stopLostPrice, minAmount: leastVolume(form), currentPrice };
  const mistake = checkBalanceEnoughRequest({ ...grid, ...funds, coin: symbol.baseDisplay }, $st);
  if (mistake) throw mistake;
  return {
    base: symbol.base,
    quote: symbol.quote,
    type: ExchangeOrderType.grid,
    high: sentNumber(top),
    low: sentNumber(bottom),
    stop: sentNumber(stopLostPrice),
    amount: sentNumber(perVolume),
    number: sentNumber(count),
    feeRate: fee || undefined,
  };
}
