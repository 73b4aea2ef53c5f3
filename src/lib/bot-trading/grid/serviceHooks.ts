import { useMemo } from 'react';
import { EMPTY } from 'rxjs';
import type { RequestFailure } from '../../common/failure';
import { requestWithRetry } from '../../common/requestWithRetry';
import { useAnswer, useLatest, useSubject } from '../../common/streamHooks';
import type { PairName, SymbolRecord } from '../../quotation/symbolRecord';
import type { GridCheckParams, TradeLimit } from '../../trade/api/gridChecks';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { botData } from '../../trade/orderModel/botFacts';
import type { ExchangeOrder } from '../../trade/orderModel/ExchangeOrder';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { isSet } from '../isSet';
import { refusedAmounts } from '../refusedAmounts';
import { mostGrids } from './createCheck';
import type { GridSettings } from './createRequest';
import { isRange } from './ladder';
import {
  checkMinInvest,
  type FeeState,
  followFeeRate,
  type GridToCheck,
  NO_FEE_YET,
  queryMinAddition,
  queryTradeLimit,
  tradeLimitSpan,
} from './serviceQueries';

// The hooks of this file ask for figures of a grid that only the services know. A new question ends the one before it.
// A price that moves doesn't lead to a new question, only a first price does, or an investment that the exchange has
// refused as too little.

export function useFeeRate(
  symbol: PairName | undefined,
  tradeAPI: TradeAPI | undefined,
  side: 'maker' | 'taker' = 'maker',
): FeeState {
  const { base, quote } = symbol ?? {};
  const states = useMemo(
    () => (base && quote && tradeAPI ? followFeeRate(base, quote, tradeAPI, side) : undefined),
    [base, quote, tradeAPI, side],
  );
  return useLatest(states, `${base}/${quote} ${side}`) ?? NO_FEE_YET;
}

/** Taker fee of trades with contracts; empty until it is known. */
export function useSwapFee(tradeAPI: TradeAPI | undefined): string {
  const fee = useMemo(
    () => tradeAPI && requestWithRetry(() => tradeAPI.requestSwapFee(), { name: 'requestSwapFee', maxRetryCount: 3 }),
    [tradeAPI],
  );
  return useLatest(fee, '')?.taker ?? '';
}

interface MinInvestOptions {
  market: string;
  tradeAPI: TradeAPI;
  enabled?: boolean;
  maxGrids?: number;
}

/** Smallest investment for a grid; empty while it isn't known. */
export function useMinInvest(grid: GridToCheck, options: MinInvestOptions): string {
  const { market, tradeAPI, enabled = true, maxGrids } = options;
  const { botType, symbol, earnCoin, trend, top, bottom, count, gridType, triggerPrice, leverage, fee } = grid;
  const isAllowed = isRange(grid) && Number(count) <= mostGrids(botType, maxGrids);
  const setting = [symbol.symbol, earnCoin, trend, top, bottom, count, gridType, triggerPrice, leverage, fee];
  const canAsk = enabled && isAllowed && fee !== '' && isSet(grid.currentPrice);
  const refused = useSubject(refusedAmounts);
  const question = canAsk ? JSON.stringify([...setting, refused]) : '';
  // biome-ignore lint/correctness/useExhaustiveDependencies: `question` tells when the grid is another one
  const answer = useMemo(
    () => (question ? checkMinInvest(grid, market, tradeAPI) : undefined),
    [question, market, tradeAPI],
  );
  return useLatest(answer, question) ?? '';
}

/** Limits of one order of a grid; undefined while they aren't known. */
export function useGirdTradeLimit(
  grid: Pick<GridSettings, 'top' | 'bottom' | 'triggerPrice' | 'currentPrice' | 'symbol'>,
  tradeAPI: TradeAPI,
  enabled = true,
): TradeLimit | undefined {
  const { top, bottom, triggerPrice, symbol } = grid;
  const span = enabled ? tradeLimitSpan(grid) : undefined;
  const question = span ? JSON.stringify([symbol.symbol, top, bottom, triggerPrice]) : '';
  // biome-ignore lint/correctness/useExhaustiveDependencies: `question` tells when the span is another one
  const answer = useMemo(() => (span ? queryTradeLimit(span, symbol, tradeAPI) : undefined), [question, tradeAPI]);
  return useLatest(answer, question);
}

const { gridV3, gridV4, gridV5 } = ExchangeOrderType;

/** A running grid in the server's own figures, for the service's check of money that is added. */
function runningGrid(
  order: ExchangeOrder,
  symbol: SymbolRecord,
  price: string,
  fee: string,
): GridCheckParams | undefined {
  if (order.orderType !== gridV3 && order.orderType !== gridV4 && order.orderType !== gridV5) return undefined;
  const grid = botData(order.originOrderData);
  return {
    qv_order_type: order.orderType,
    symbol,
    market: order.exchange ?? ExchangeID.VURUDUZ2,
    base_total_investment: grid.init_base_amount,
    quote_total_investment: grid.init_quote_amount,
    top: grid.top ?? null,
    bottom: grid.bottom ?? null,
    row: grid.row ?? 0,
    earn_coin: grid.earn_coin ?? '',
    trend: grid.trend ?? undefined,
    grid_type: grid.grid_type ?? undefined,
    loss_stop: grid.loss_stop,
    profit_stop: grid.profit_stop,
    open_price: price,
    condition: grid.condition,
    condition_direction: grid.condition_direction,
    fee_rate: fee,
  };
}

/** Data of a grid that the service asks for: its prices, and the money that the user puts in. */
interface VolumeQuestion {
  top: string;
  bottom: string;
  row: string | number;
  base_amount?: string;
  quote_amount?: string;
  [field: string]: unknown;
}

/** Largest amount for each order of a grid, or the reason why it isn't known. */
export function useGridMaxPerVolume(
  params: VolumeQuestion,
  orderType: ExchangeOrderType,
  enabled: boolean,
  tradeAPI: TradeAPI,
): [maxPerVolume: string | undefined, error: RequestFailure | undefined] {
  const { top, bottom, row: count, base_amount, quote_amount } = params;
  const isAsked = enabled && (orderType === gridV4 || orderType === gridV5) && !!(base_amount || quote_amount);
  const question = isAsked && isRange({ top, bottom, count }) ? JSON.stringify([orderType, params]) : '';
  const { data, failure } = useAnswer(question, () =>
    question ? tradeAPI.queryGridMaxPerVolume(params, orderType) : EMPTY,
  );
  return [data, failure];
}

/** Smallest sum that can be added to a running grid; empty while it isn't known. */
export function useGridMinAddPosition(
  order: ExchangeOrder,
  symbol: SymbolRecord | undefined,
  currentPrice: string,
  tradeAPI: TradeAPI,
): string {
  const { fee } = useFeeRate(symbol, tradeAPI);
  const grid = symbol && isSet(currentPrice) ? runningGrid(order, symbol, currentPrice, fee) : undefined;
  const question = grid ? JSON.stringify({ ...grid, open_price: undefined }) : '';
  // biome-ignore lint/correctness/useExhaustiveDependencies: `question` tells when the grid is another one
  const answer = useMemo(() => (grid ? queryMinAddition(grid, tradeAPI) : undefined), [question, tradeAPI]);
  return useLatest(answer, order.id) ?? '';
}
