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

// The first kind of grid takes the coins as they are and names the amount of one order. Whether the balance is enough
// for it, or has to be traded first, is the service's word.

const { formatterDecimal } = NumberCommonUtils;
const { toAmountBySymbol, toPriceBySymbol } = NumberTradeUtils;
const { ROUND_UP } = SafeDecimal;

const MOST_PRICES = 99;
/** The rest pays for fees and for a price that moves. */
const MOST_SHARE = '0.95';

/** What can be put into a grid. */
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
  /** The name of the base coin, for whoever reads what is wrong. */
  coin?: string;
  currentPrice?: DecimalInput;
}

const isCount = (count: DecimalInput): boolean =>
  new SafeDecimal(count).gte(2) && new SafeDecimal(count).lte(MOST_PRICES);

/** What is wrong with a grid before anybody is asked: the text of the first thing, or nothing. */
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

/** What a grid needs of each coin. It never fails: a grid that couldn't be checked hasn't enough. */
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
  /** The text tells of a trade that must come first, and to which the user has to agree. */
  | { canCreate: true; balanceMsg?: string };

/** What the service's answer means for a grid. */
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

/** The amount of one order when a share of the balances goes into a grid. Fails with a text. */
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
      top: plain(top),
      bottom: plain(bottom),
      row_cnt: plain(count),
      per_volume: 0,
    };
    return tradeAPI.requireGridPervolume(request).pipe(
      map((volume) => {
        // No order can have the -1 that stands for a refusal.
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

/** "= 1200.00 USDT" and "(0.0100BTC+600.00USDT)". Balances are rounded down, needs up. */
export const pairTexts = (
  { total, base, quote }: PairAmounts,
  symbol: SymbolRecord,
  rounding: RoundingMode = SafeDecimal.ROUND_DOWN,
): [total: string, detail: string] => [
  `= ${toPriceBySymbol(total, symbol, rounding)} ${symbol.quote}`,
  `(${toAmountBySymbol(base, symbol, rounding)}${symbol.baseDisplay}+${toPriceBySymbol(quote, symbol, rounding)}${symbol.quote})`,
];
