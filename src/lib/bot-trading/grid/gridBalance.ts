import { defer, map, type Observable, throwError } from 'rxjs';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, type RoundingMode, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { GridBalanceAnswer } from '../../trade/api/gridChecks';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { isSet } from '../isSet';
import { NumberTradeUtils } from '../NumberTradeUtils';
import { transRequireBalanceErrMsg } from './gridBalanceErrors';

// This file checks balances for the first type of grid, which takes the coins as they are and names the amount of one
// order. Only the service knows whether the balance is enough for it, or has to be traded first.

const { formatterDecimal } = NumberCommonUtils;
const { toAmountBySymbol, toPriceBySymbol } = NumberTradeUtils;
const { ROUND_UP } = SafeDecimal;

const MOST_PRICES = 99;
/** Largest part of the balance for a grid. The rest pays for fees and for a price that moves. */
const MOST_SHARE = '0.95';

/** Balances that can be put into a grid. */
export interface GridFunds {
  baseAvailable: DecimalInput;
  quoteAvailable: DecimalInput;
}

export interface FirstGrid {
  top: DecimalInput;
  bottom: DecimalInput;
  count: DecimalInput;
  /** Base amount of one order. */
  perVolume: DecimalInput;
}

interface CheckedFirstGrid extends FirstGrid, GridFunds {
  stopPrice?: DecimalInput;
  minAmount?: DecimalInput;
  /** Name of the base coin, for error texts. */
  coin?: string;
  currentPrice?: DecimalInput;
}

const isCount = (count: DecimalInput): boolean =>
  new SafeDecimal(count).gte(2) && new SafeDecimal(count).lte(MOST_PRICES);

/** Checks a grid before the service is asked: text of the first error, or undefined. */
export function checkBalanceEnoughRequest(grid: CheckedFirstGrid, $st: TextLookup): string | undefined {
  const { top, bottom, count, perVolume, stopPrice, minAmount, coin = '', currentPrice } = grid;
  if (!isSet(top) || !isSet(bottom)) return $st('trade_please_input_price_range');
  if (!isSet(count)) return $st('trade_error_input_grid_count');
  if (!isCount(count)) return $st('trade_error_grid_count_range_error');
  if (!isSet(perVolume)) return $st('trade_error_input_grid_per_volume');
  if (!isSet(grid.baseAvailable) && !isSet(grid.quoteAvailable)) return $st('trade_error_balance_below_least');
  const stop = isSet(stopPrice) ? new SafeDecimal(stopPrice) : undefined;
  if (new SafeDecimal(bottom).gte(top) || stop?.gte(bottom)) return $st('grid_param_wrong');
  if (isSet(currentPrice) && stop?.gte(currentPrice)) return $st('grid_stop_high_ticker');
  if (isSet(minAmount) && new SafeDecimal(perVolume).lt(minAmount)) {
    return $st('trade_error_low_amount', { amount: `${new SafeDecimal(minAmount)} ${coin}` });
  }
  return undefined;
}

export interface GridMarket {
  symbol: SymbolRecord;
  market: string;
  tradeAPI: TradeAPI;
}

const plain = (value: DecimalInput): string => new SafeDecimal(value).toString();

/**
 * Asks the service what a grid needs of each coin. It never fails: for a grid that couldn't be checked, the answer is
 * that the balance isn't enough.
 */
export const checkGridBalance = (
  grid: FirstGrid & GridFunds,
  { symbol, market, tradeAPI }: GridMarket,
): Observable<GridBalanceAnswer> =>
  tradeAPI.checkGridRequireBalance({
    base: symbol.base,
    quote: symbol.quote,
    market,
    got_base_amount: plain(grid.baseAvailable),
    got_quote_amount: plain(grid.quoteAvailable),
    top: plain(grid.top),
    bottom: plain(grid.bottom),
    per_volume: plain(grid.perVolume),
    row_cnt: plain(grid.count),
  });

export type GridVerdict =
  | { canCreate: false; error: string }
  /** `balanceMsg` tells of a trade that must come before the grid, and that the user has to confirm. */
  | { canCreate: true; balanceMsg?: string };

/** Turns the service's answer into whether a grid can be created, with the text for the user. */
export function processCheckGridBalanceResult(
  answer: GridBalanceAnswer,
  { symbol, latestPrice, ...funds }: GridFunds & { symbol: SymbolRecord; latestPrice: DecimalInput },
  $st: TextLookup,
): GridVerdict {
  const { baseDisplay, quote, amount, precision } = symbol;
  if (!answer.enough) {
    const { errMsg } = answer;
    const error = errMsg ? transRequireBalanceErrMsg(errMsg, baseDisplay, quote, $st) : $st('trade_grid_error_unknown');
    return { canCreate: false, error };
  }
  const missing = (need: DecimalInput, has: DecimalInput, decimals: number) =>
    formatterDecimal(need, decimals, SafeDecimal.ROUND_CEIL).sub(formatterDecimal(has, decimals));
  const inBase = (value: SafeDecimal) => `${toAmountBySymbol(value, symbol, ROUND_UP)} ${baseDisplay}`;

  const base = missing(answer.needBase, funds.baseAvailable, amount);
  if (base.gt(0)) return { canCreate: true, balanceMsg: $st('trade_grid_balance_order_buy', { info: inBase(base) }) };
  const ofQuote = missing(answer.needQuote, funds.quoteAvailable, precision);
  if (!ofQuote.gt(0)) return { canCreate: true };
  const info = isSet(latestPrice) ? inBase(ofQuote.div(latestPrice)) : `-- ${baseDisplay}`;
  return { canCreate: true, balanceMsg: $st('trade_grid_balance_order_sell', { info }) };
}

/** Asks for the amount of one order when a part of the balances goes into a grid. Fails with a text for the user. */
export const requireGridPerVolume = (
  grid: Omit<FirstGrid, 'perVolume'> & GridFunds & { share: DecimalInput },
  { symbol, market, tradeAPI }: GridMarket,
  $st: TextLookup,
): Observable<string> =>
  defer(() => {
    const { top, bottom, count, share, baseAvailable, quoteAvailable } = grid;
    const refuse = (text: string) => throwError(() => text);
    if (new SafeDecimal(share).gt(MOST_SHARE)) return refuse($st('trade_grid_ai_percent_95'));
    if (!isSet(top) || !isSet(bottom)) return refuse($st('trade_please_input_price_range'));
    if (!isSet(count)) return refuse($st('trade_error_input_grid_count'));
    if (new SafeDecimal(bottom).gte(top)) return refuse($st('trade_error_grid_low_need_lower_than_high'));
    if (!isCount(count)) return refuse($st('trade_error_grid_count_range_error'));
    if (!isSet(baseAvailable) && !isSet(quoteAvailable)) return refuse($st('trade_error_balance_below_least'));
    const request = {
      base: symbol.base,
      quote: symbol.quote,
      market,
      balance_percent: plain(share),
      got_base_amount: plain(baseAvailable),
      got_quote_amount: plain(quoteAvailable),
      top: new SafeDecimal(top).toNumber(),
      bottom: new SafeDecimal(bottom).toNumber(),
      row_cnt: new SafeDecimal(count).toNumber(),
      per_volume: 0,
    };
    return tradeAPI.requireGridPervolume(request).pipe(
      map((volume) => {
        // An amount of -1 stands for a refusal.
        if (!new SafeDecimal(volume).gt(0)) throw $st('trade_grid_error_unknown');
        return plain(volume);
      }),
    );
  });

interface PairAmounts {
  total: DecimalInput;
  base: DecimalInput;
  quote: DecimalInput;
}

/**
 * Texts for an amount of both coins: "= 1200.00 USDT" and "(0.0100BTC+600.00USDT)". Balances are rounded down, needs
 * are rounded up.
 */
export const pairTexts = (
  { total, base, quote }: PairAmounts,
  symbol: SymbolRecord,
  rounding: RoundingMode = SafeDecimal.ROUND_DOWN,
): [total: string, detail: string] => [
  `= ${toPriceBySymbol(total, symbol, rounding)} ${symbol.quote}`,
  `(${toAmountBySymbol(base, symbol, rounding)}${symbol.baseDisplay}+${toPriceBySymbol(quote, symbol, rounding)}${symbol.quote})`,
];
