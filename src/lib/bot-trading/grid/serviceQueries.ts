import { catchError, concat, defer, ignoreElements, map, type Observable, of, retry, scan, tap, timer } from 'rxjs';
import { ErrorGenerate } from '../../common/failure';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { requestWithRetry } from '../../common/requestWithRetry';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { GridCheckAnswer, GridCheckParams, TradeLimit } from '../../trade/api/gridChecks';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { isSet } from '../isSet';
import { noteRefusedAmount } from '../refusedAmounts';
import { type GridProRequestParams, type GridSettings, getConditionDirection, startPrice } from './createRequest';

/** The service's word for an investment that is too small. */
export const TOO_LITTLE = 'INSUFFICIENT_INVEST';

/** Factor on the smallest investment, because the market moves while the user thinks. */
export const INVEST_MARGIN = '1.05';
const RETRY_MS = 1000;
const ASK_AGAIN_MS = 10_000;

/** The user's fee rate on a pair, as a fraction: the rate of the last run at once, then the fresh one. */
export const queryFeeRate = (
  base: string,
  quote: string,
  tradeAPI: TradeAPI,
  side: 'maker' | 'taker' = 'maker',
): Observable<string> =>
  defer(() => tradeAPI.queryZorvikFeeRate(base, quote)).pipe(
    map(({ makerFeeRate, takerFeeRate }) => String(side === 'maker' ? makerFeeRate : takerFeeRate)),
    retry({ count: 2, delay: RETRY_MS }),
  );

export interface FeeState {
  /** Fee rate as a fraction; empty until it is known. */
  fee: string;
  /** Reason why there is no fee rate, so that no bot can be created yet. */
  error: string;
}

export const NO_FEE_YET: FeeState = { fee: '', error: 'not back' };

const reasonOf = (failure: unknown): string => {
  const { message, code } = ErrorGenerate.formatterError(failure);
  return message || String(code);
};

/** Follows the fee rate. A form that found no network when it opened still gets its rate later. */
export const followFeeRate = (...query: Parameters<typeof queryFeeRate>): Observable<FeeState> =>
  queryFeeRate(...query).pipe(
    map((fee): Partial<FeeState> => ({ fee, error: '' })),
    catchError((failure, again) =>
      concat(of({ error: reasonOf(failure) }), timer(ASK_AGAIN_MS).pipe(ignoreElements()), again),
    ),
    scan((state: FeeState, change) => ({ ...state, ...change }), NO_FEE_YET),
  );

export interface GridToCheck
  extends Pick<
    GridSettings,
    | 'botType'
    | 'symbol'
    | 'top'
    | 'bottom'
    | 'count'
    | 'gridType'
    | 'trend'
    | 'earnCoin'
    | 'currentPrice'
    | 'triggerPrice'
  > {
  leverage?: string;
  fee: string;
}

/**
 * Smallest investment that the exchange accepts for a grid, in the coin that it earns; empty where the exchange doesn't
 * send it.
 */
export function checkMinInvest(grid: GridToCheck, market: string, tradeAPI: TradeAPI): Observable<string> {
  const { symbol, earnCoin, triggerPrice, currentPrice } = grid;
  const record: GridCheckParams = {
    qv_order_type: grid.botType,
    symbol,
    market,
    top: grid.top,
    bottom: grid.bottom,
    row: grid.count,
    earn_coin: earnCoin,
    trend: grid.trend,
    grid_type: grid.gridType,
    open_price: currentPrice,
    condition: triggerPrice,
    condition_direction: getConditionDirection(triggerPrice, currentPrice),
    leverage: grid.leverage,
    fee_rate: grid.fee,
  };
  const inBase = earnCoin === symbol.base;
  return requestWithRetry(() => tradeAPI.checkGridOrderCanCreate(record), { name: 'minInvest', maxRetryCount: 3 }).pipe(
    map(({ min_base_investment, min_quote_investment }) => {
      const least = inBase ? min_base_investment : min_quote_investment;
      if (!isSet(least)) return '';
      const decimals = inBase ? symbol.amount : symbol.precision;
      return NumberCommonUtils.formatterDecimalToStr(
        SafeDecimal.mul(least, INVEST_MARGIN),
        decimals,
        SafeDecimal.ROUND_CEIL,
      );
    }),
  );
}

/** Asks whether the exchange would take this very grid: the last question before the grid is created. */
export const checkCreateOrderByRemote = (
  request: GridProRequestParams,
  symbol: SymbolRecord,
  market: string,
  tradeAPI: TradeAPI,
  fee: string,
): Observable<GridCheckAnswer> =>
  tradeAPI
    .checkGridOrderCanCreate({
      qv_order_type: request.type,
      symbol,
      market,
      base_total_investment: request.base_total_investment,
      quote_total_investment: request.quote_total_investment,
      top: request.top,
      bottom: request.bottom,
      row: String(request.row),
      earn_coin: request.earn_coin,
      trend: request.trend,
      grid_type: request.grid_type,
      loss_stop: request.loss_stop,
      profit_stop: request.profit_stop,
      leverage: request.leverage,
      per_volume: request.per_volume,
      open_price: request.open_price,
      condition: request.condition,
      condition_direction: request.condition_direction,
      fee_rate: fee,
    })
    .pipe(
      tap(({ reason }) => {
        if (reason === TOO_LITTLE) noteRefusedAmount();
      }),
    );

/** Lowest and highest price at which a grid's orders might ever stand; undefined until range and price are known. */
export function tradeLimitSpan(
  grid: Pick<GridSettings, 'top' | 'bottom' | 'triggerPrice' | 'currentPrice'>,
): { lowest: string; highest: string } | undefined {
  const { top, bottom } = grid;
  const price = startPrice(grid);
  if (![top, bottom, price].every(isSet)) return undefined;
  return {
    lowest: SafeDecimal.min(bottom, price).div(2).toString(),
    highest: SafeDecimal.max(top, price).mul(2).toString(),
  };
}

const NO_LIMIT: TradeLimit = { amount: { min: null, max: null }, cost: { min: null, max: null } };

/** Asks for the limits of one order of a grid. Without an answer there are none, and the exchange has the last word. */
export const queryTradeLimit = (
  { lowest, highest }: { lowest: string; highest: string },
  symbol: SymbolRecord,
  tradeAPI: TradeAPI,
): Observable<TradeLimit> => tradeAPI.queryTradeLimit(lowest, highest, symbol).pipe(catchError(() => of(NO_LIMIT)));

/** Asks for the smallest sum that can be added to a running grid. */
export const queryMinAddition = (grid: GridCheckParams, tradeAPI: TradeAPI): Observable<string> =>
  requestWithRetry(() => tradeAPI.queryGridMinAddPosition(grid, grid.qv_order_type), {
    name: 'minAddition',
    maxRetryCount: 3,
  }).pipe(map(({ min_investment }) => min_investment ?? ''));
