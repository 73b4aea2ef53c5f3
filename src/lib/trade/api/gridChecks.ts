import { catchError, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { getTradeDependencyInstance, hosts } from '@/lib/common/dependency';
import { ErrorGenerate } from '@/lib/common/failure';
import { isRecord } from '@/lib/common/isRecord';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import { toSymbol } from '../symbolNames';
import type { GRID_TYPE } from '../wireBotSettings';
import type { ExchangeOrderSide, ExchangeOrderType } from '../wireOrderTypes';
import type { WireAmount } from '../wireRecords';
import { ask } from './calls';
import { getValidMinAmount } from './orderChecks';

/** A grid as the user has filled in its form. Empty fields are left to the service. */
export interface GridCheckParams {
  qv_order_type: ExchangeOrderType;
  symbol: SymbolRecord;
  market: string;
  base_total_investment?: WireAmount;
  quote_total_investment?: WireAmount;
  top: WireAmount;
  bottom: WireAmount;
  row: number | string;
  earn_coin: string;
  trend?: string;
  grid_type?: GRID_TYPE;
  loss_stop?: WireAmount;
  profit_stop?: WireAmount;
  leverage?: WireAmount;
  per_volume?: WireAmount;
  open_price?: WireAmount;
  condition?: WireAmount;
  condition_direction?: WireAmount;
  fee_rate?: WireAmount;
}

export interface GridCheckAnswer {
  /** Whether the grid may be created. */
  result: boolean;
  /** Reason for a refusal, as a message key. */
  reason?: string;
  min_base_investment?: WireAmount;
  min_quote_investment?: WireAmount;
}

/** Precision and limits of a market, as the services want them. */
const marketInfo = ({ precision, amount, limit }: SymbolRecord) => ({
  precision: { amount, price: precision },
  limits: limit,
});

const plain = (price: DecimalInput): string => new SafeDecimal(price).toString();
const orNull = (value: WireAmount | undefined): WireAmount => value || null;

export const gridCheckBody = (grid: GridCheckParams, optional = orNull): object => ({
  qv_order_type: grid.qv_order_type,
  base: grid.symbol.base,
  quote: grid.symbol.quote,
  exchange: grid.market,
  base_total_investment: optional(grid.base_total_investment),
  quote_total_investment: optional(grid.quote_total_investment),
  top: grid.top,
  bottom: grid.bottom,
  row: grid.row,
  earn_coin: grid.earn_coin,
  trend: grid.trend,
  grid_type: grid.grid_type,
  loss_stop: optional(grid.loss_stop),
  profit_stop: optional(grid.profit_stop),
  ...marketInfo(grid.symbol),
  leverage: optional(grid.leverage),
  per_volume: optional(grid.per_volume),
  open_price: optional(grid.open_price),
  condition: optional(grid.condition),
  condition_direction: optional(grid.condition_direction),
  fee_rate: optional(grid.fee_rate),
});

export interface GridBalanceRequest {
  base: string;
  quote: string;
  market: string;
  got_base_amount: WireAmount;
  got_quote_amount: WireAmount;
  top: WireAmount;
  bottom: WireAmount;
  row_cnt: number | string;
  per_volume?: WireAmount;
  /** 1 replaces an empty `per_volume` by the smallest valid amount. */
  volume_reset?: number;
  check_price?: WireAmount;
}

export interface GridBalanceAnswer {
  enough: boolean;
  /** Error message in the service's own words. */
  errMsg: string;
  needBase: WireAmount;
  needQuote: WireAmount;
  realNeedBase: WireAmount;
  realNeedQuote: WireAmount;
}

const readNeeds = (data: unknown): Omit<GridBalanceAnswer, 'enough' | 'errMsg'> => {
  const needs = (isRecord(data) ? data : {}) as Partial<Record<string, WireAmount>>;
  return {
    needBase: needs.need_base ?? 0,
    needQuote: needs.need_quote ?? 0,
    realNeedBase: needs.real_need_base ?? 0,
    realNeedQuote: needs.real_need_quote ?? 0,
  };
};

/**
 * The record of a market, or nothing for one that isn't listed. Waits for the list of markets: without precision and
 * limits the service refuses every grid.
 */
export function marketOf({ base, quote }: PairName): Observable<SymbolRecord | undefined> {
  const symbol = toSymbol(base, quote).toUpperCase();
  const known = getTradeDependencyInstance().getSymbolInfo(symbol);
  return known ? of(known) : SymbolDataProvider.spot.find(symbol);
}

type GridRequest = PairName & Partial<GridBalanceRequest>;

/** Fills in an empty volume, where the request allows that, with the least that the market takes at this price. */
function withLeastVolume(request: GridRequest, symbol: SymbolRecord): GridRequest {
  const { volume_reset, per_volume, check_price } = request;
  if (volume_reset !== 1 || per_volume || !check_price) return request;
  return { ...request, per_volume: getValidMinAmount(symbol, check_price) };
}

/** An infinity grid as the user has filled in its form, and the balances that the user can invest. */
export interface IGBalanceRequest {
  exchange: string;
  base: string;
  quote: string;
  invest: WireAmount;
  bottom: WireAmount;
  /** Profit per grid, a fraction. */
  rate: WireAmount;
  base_amount: WireAmount;
  quote_amount: WireAmount;
  trigger_price?: WireAmount;
  market_info?: object;
}

export interface IGBalanceAnswer {
  /** "SUCCESS", or the code of the problem. */
  code: string | number;
  /** Investment with which to create the grid. */
  invest: WireAmount;
  invest_allocate: WireAmount;
  /** The least investment; absent when the service couldn't be asked. */
  invest_min?: WireAmount;
  base_allocate: WireAmount;
  quote_allocate: WireAmount;
  price: WireAmount;
  ask1: WireAmount;
  bid1: WireAmount;
  /** A trade that is needed before the grid starts, in the base coin. */
  balance_order?: { side: ExchangeOrderSide; amount: WireAmount } | null;
  /** Error message in the service's own words. */
  errMsg?: string;
}

/** The answer for an infinity grid whose check can't be made. */
const NO_IG_BALANCE = {
  base_allocate: 0,
  quote_allocate: 0,
  invest: 0,
  invest_allocate: 0,
  price: 0,
  ask1: 0,
  bid1: 0,
};

interface Bounds {
  min: WireAmount;
  max: WireAmount;
}

export interface TradeLimit {
  amount: Bounds;
  cost: Bounds;
}

export interface AipLimit {
  amount: Pick<Bounds, 'min'>;
  cost: Pick<Bounds, 'min'>;
}

const order = (path: string): string => `${hosts().TRADE_HOST}/order/${path}`;

/** Asks about a grid, with the precision and limits of its market. */
const askAboutGrid = <T>(path: string, request: GridRequest): Observable<T> =>
  marketOf(request).pipe(
    switchMap((symbol) =>
      ask<T>(order(path), symbol ? { ...withLeastVolume(request, symbol), ...marketInfo(symbol) } : request),
    ),
  );

/** Checks that forms ask the service for before a bot is created. None changes anything. */
export const gridChecks = {
  checkGridOrderCanCreate: (grid: GridCheckParams): Observable<GridCheckAnswer> =>
    ask(order('grid_pro/verify_order'), gridCheckBody(grid)),

  /** Whether the balances are enough for a grid. Never fails: a grid that couldn't be checked counts as not enough. */
  checkGridRequireBalance: (request: GridBalanceRequest): Observable<GridBalanceAnswer> =>
    askAboutGrid('check_grid_balance_enough', request).pipe(
      map((needs) => ({ enough: true, errMsg: '', ...readNeeds(needs) })),
      catchError((error) => {
        const { serverMessage, data } = ErrorGenerate.formatterError(error);
        return of({ enough: false, errMsg: serverMessage, ...readNeeds(data) });
      }),
    ),

  /** Whether the balances are enough for an infinity grid. Never fails: the answer has the code of a failure. */
  checkIGBalanceEnough: (request: IGBalanceRequest): Observable<IGBalanceAnswer> =>
    ask<IGBalanceAnswer>(order('check_strategy_ig_balance_enough_v2'), request).pipe(
      catchError((error) => {
        const { code, serverMessage, data } = ErrorGenerate.formatterError(error);
        return of({ code, ...NO_IG_BALANCE, errMsg: serverMessage, ...(isRecord(data) && data) });
      }),
    ),

  /** The volume per grid that a share of the balances buys; -1 when the service can't tell. */
  requireGridPervolume: (request: PairName & { [field: string]: unknown }): Observable<WireAmount> =>
    askAboutGrid<{ per_volume: WireAmount }>('get_per_vol_by_use_percent', request).pipe(
      map(({ per_volume }) => per_volume),
      catchError(() => of(-1)),
    ),

  /** Limits for the amount and cost of one order at prices between `lowest` and `highest`. */
  queryTradeLimit(lowest: DecimalInput, highest: DecimalInput, symbol: SymbolRecord): Observable<TradeLimit> {
    const url = order('get-trade-limit');
    if (!lowest || !highest) {
      return throwError(() => ErrorGenerate.generateError(-1, 'minPrice and maxPrice must be given', { url }));
    }
    return ask(url, { min_price: plain(lowest), max_price: plain(highest), ...marketInfo(symbol) });
  },

  /** The least amounts of a recurring buy; nothing when the service can't tell. */
  queryAipLimit: (symbol: SymbolRecord, exchange: string): Observable<Partial<AipLimit> | undefined> =>
    ask<AipLimit>(order('get_aip_limits'), {
      exchange,
      base: symbol.base,
      quote: symbol.quote,
      market_info: marketInfo(symbol),
    }).pipe(catchError(() => of(undefined))),
};
