import { useMemo } from 'react';
import { combineLatest, defer, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useLatest } from '@/lib/common/streamHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useTickerBatch } from '@/lib/quotation/tickerHooks';
import { changeBot } from '@/lib/trade/api/botCalls';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { averageCost, openGain } from '@/lib/trade/futuresHolding';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import type { FuturesTradeStops, NewFuturesTrade } from '@/lib/trade/wireFuturesTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { futuresFeeRate } from '../contract/feeRate';
import { useAllLeverageConfigureMap } from '../contract/leverageTables';
import { TRADE_NO_AVAILABLE, TRADE_NO_CURRENT_PRICE } from '../futuresErrors';
import type { CustomOrderSide } from '../wireFutures';
import { stopsText } from './SimpleFuturesAPI';
import { type KnownOfSimple, requestOfSimple } from './simpleEntry';
import { errorOfStops, rangesFrom, type StopRanges } from './simpleStops';

/*
 * This file opens futures smart trades and sets their stops. Such a bot holds several positions like that of a simple
 * future, on one margin. The functions for all bots list and close it, and add or take out margin.
 */

export interface WantedPosition {
  symbolInfo: SymbolRecord;
  leverage: number;
  side: CustomOrderSide;
  tpslParams?: FuturesTradeStops;
}

export interface FuturesTradeForm {
  /** Margin for all positions together: each gets the same part. */
  invest: string;
  positions: readonly WantedPosition[];
}

/** Checks the form and answers the data of the new bot. Throws the first error, with a text for the user. */
function requestOfFuturesTrade(
  { invest, positions }: FuturesTradeForm,
  quoteBalance: string | undefined,
  knownOf: (symbol: string) => KnownOfSimple,
): NewFuturesTrade {
  if (quoteBalance !== undefined && new SafeDecimal(invest).gt(quoteBalance)) throw TRADE_NO_AVAILABLE;
  const part = new SafeDecimal(invest).div(positions.length).toString();
  const portfolio = positions.flatMap(({ side, ...position }) => {
    // The balance is for all positions together, and is checked above.
    const known = { ...knownOf(position.symbolInfo.symbol), quoteBalance: undefined };
    return requestOfSimple({ ...position, invest: part }, known, side).qv_order_data.portfolio;
  });
  return { quote_invest: new SafeDecimal(invest).toString(), portfolio };
}

interface Options extends FuturesTradeForm, Pick<KnownOfSimple, 'keyId' | 'quoteBalance'> {
  isFocused?: boolean;
}

/** State of the form for several positions, which are settled in one coin. */
export function useFuturesTradeForm({ keyId, quoteBalance, isFocused = true, ...form }: Options) {
  const symbols = form.positions.map(({ symbolInfo }) => symbolInfo);
  const names = symbols.map(({ symbol }) => symbol).join();
  const tickers = useTickerBatch({ symbols, isActive: isFocused });
  const { data: tables } = useAllLeverageConfigureMap();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the names tell when it is about other contracts
  const rates = useMemo(
    () =>
      combineLatest(symbols.map((symbol) => futuresFeeRate(symbol))).pipe(
        map((list) => new Map(list.map((rate, index) => [symbols[index]?.symbol, rate?.takerFeeRate]))),
      ),
    [names],
  );
  const feeRates = useLatest(rates, names);
  const knownOf = (symbol: string): KnownOfSimple => ({
    keyId,
    latestPrice: tickers?.get(symbol)?.latest,
    leverageConfig: tables?.get(symbol),
    takerFeeRate: feeRates?.get(symbol),
  });
  const checkAndGetRequest = (): Observable<NewFuturesTrade> =>
    defer(() => of(requestOfFuturesTrade(form, quoteBalance, knownOf)));
  return {
    /** Whether everything that the positions depend on is known. */
    isReady:
      symbols.length > 0 &&
      symbols.every(({ symbol }) => {
        const { latestPrice, leverageConfig, takerFeeRate } = knownOf(symbol);
        return latestPrice && leverageConfig && takerFeeRate;
      }),
    checkAndGetRequest,
    openOrder: (tradeAPI: Pick<TradeAPI, 'createOrderObservable'>) =>
      checkAndGetRequest().pipe(
        switchMap((qv_order_data) =>
          tradeAPI.createOrderObservable({
            orderType: ExchangeOrderType.futures_smart_trade,
            bot: { quote: symbols[0]?.quote, qv_order_data },
          }),
        ),
      ),
  };
}

type SmartTrade = OrderOf<'futures_smart_trade'>;

/** Ranges for the stops of one position, as fractions of its part of the margin. None while its price isn't known. */
export function stopRangesOf(
  { exchangeFSTOrder: { portfolio, quote_invest } }: SmartTrade,
  base: string,
  latestPrice: number | undefined,
  takerFeeRate: string,
): StopRanges | undefined {
  const holding = portfolio.find((each) => each.base === base);
  if (!holding || !averageCost(holding) || !latestPrice) return undefined;
  const part = new SafeDecimal(quote_invest).div(portfolio.length);
  return rangesFrom(openGain(holding, latestPrice).div(part), { leverage: holding.leverage ?? 1, takerFeeRate });
}

/** Sets the stops of one position of a smart trade; without `stops` the old ones are removed. */
export function changePositionStops(
  order: SmartTrade,
  base: string,
  stops: FuturesTradeStops | undefined,
  ranges: StopRanges | undefined,
): Observable<unknown> {
  return defer(() => {
    if (!ranges) return throwError(() => TRADE_NO_CURRENT_PRICE);
    const error = errorOfStops(stops, ranges);
    if (error) return throwError(() => error);
    const bot = { orderType: ExchangeOrderType.futures_smart_trade, orderId: order.id };
    return changeBot(bot, 'edit_tpsl', { base, tp_sl: stopsText(stops) });
  });
}
