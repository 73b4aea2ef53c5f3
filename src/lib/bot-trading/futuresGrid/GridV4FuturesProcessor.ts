/*
 * Turns the typed form of a new futures grid into the figures it shows and, on demand, into the
 * request that creates it. `useUserParams` completes the form with a trigger direction, feeds the
 * price conversion into the followed check, and passes conversion, fee and answer on to
 * `futuresGridParams`. The followed check and the final query both build their question with
 * `questionOf`, so they can't drift apart. `getRequestInfo` tests the form first and then builds
 * the request from a fresh answer, not from the one on screen.
 */
import { useMemo } from 'react';
import { defer, map, type Observable, tap, throwError } from 'rxjs';
import { ErrorGenerate } from '../../common/failure';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { checkPriceError } from '../grid/createCheck';
import { startPrice } from '../grid/createRequest';
import { rangeFigures } from '../grid/GridClassicProcessor';
import { useFeeRate } from '../grid/serviceHooks';
import { isSet } from '../isSet';
import { useServerCheck } from '../useServerCheck';
import { useTriggerDirection } from '../useTriggerDirection';
import { costDecimals, plainNumber, type QuoteToUInfo, toQuote, useQuoteToUInfo } from './conversion';
import { type FuturesGridForm, type FuturesGridParams, futuresGridParams } from './futuresGridForm';
import { checkTyped, type FuturesGridRequest, futuresGridRequest } from './futuresGridRequest';
import { GridV4FuturesMaxGrids, getTradeInfoAPI, isComplete, type TradeInfo, type TradeInfoParams } from './tradeInfo';

/**
 * What `getRequestInfo` emits: the request together with the very answer it was built from.
 */
export interface CreateRequest {
  request: FuturesGridRequest;
  tradeInfo: TradeInfo;
}

/**
 * Fields of a form that the exchange is asked about. The price of the quote coin isn't one of them, so a change of that
 * price doesn't count as new input.
 */
interface Asked
  extends Pick<
    FuturesGridForm,
    | 'trend'
    | 'top'
    | 'bottom'
    | 'count'
    | 'gridType'
    | 'leverage'
    | 'invest'
    | 'extraMargin'
    | 'extraMarginAmount'
    | 'is_copy_bot'
  > {
  symbolInfo: Pick<SymbolRecord, 'base' | 'quote' | 'precision' | 'precisionCost'>;
}

/**
 * Copies field by field, since a spread would also let in prices and other unlisted fields. An
 * optional field that is added to `Asked` but not here still compiles and is silently missing from
 * the question.
 */
const askedOf = ({ symbolInfo: { base, quote, precision, precisionCost }, ...form }: FuturesGridForm): Asked => ({
  symbolInfo: { base, quote, precision, precisionCost },
  trend: form.trend,
  top: form.top,
  bottom: form.bottom,
  count: form.count,
  gridType: form.gridType,
  leverage: form.leverage,
  invest: form.invest,
  extraMargin: form.extraMargin,
  extraMarginAmount: form.extraMarginAmount,
  is_copy_bot: form.is_copy_bot,
});

/**
 * The opening price is left for the callers to add: the followed check uses the one handed to
 * `ask`, `queryNewTradeInfo` the start price of the current form.
 */
export function questionOf(asked: Asked, quoteToUInfo: QuoteToUInfo): Omit<TradeInfoParams, 'open_price'> {
  const { symbolInfo: symbol, extraMargin } = asked;
  // One value serves both the conversion of amounts and `invest_precision`, so the exchange is
  // told the precision the amounts were made with. An amount whose conversion comes out empty is
  // sent as '0'.
  const decimals = costDecimals(symbol);
  const inQuote = (typed = '') => toQuote(typed, quoteToUInfo, decimals) || '0';
  return {
    base: symbol.base,
    quote: symbol.quote,
    trend: asked.trend,
    top: plainNumber(asked.top),
    bottom: plainNumber(asked.bottom),
    row: Number(asked.count),
    grid_type: asked.gridType,
    leverage: asked.leverage,
    quote_investment: inQuote(asked.invest),
    extra_margin: extraMargin,
    extra_margin_amount: extraMargin ? '0' : inQuote(asked.extraMarginAmount),
    is_copy_bot: asked.is_copy_bot ?? false,
    invest_precision: decimals,
    price_precision: symbol.precision,
  };
}

/** Follows the exchange's check of a futures grid while the user fills in its form. */
export function useGridV4FuturesTradeInfo(form: FuturesGridForm, quoteToUInfo: QuoteToUInfo) {
  const asked = askedOf(form);
  const question = questionOf(asked, quoteToUInfo);
  // `params` stays undefined until the converted question is complete. The typed fields are handed
  // over instead of that question, and `ask` converts them when it is called.
  const { checkInfo, hold, loading } = useServerCheck<Asked, TradeInfo>({
    params: isComplete(question) ? asked : undefined,
    price: startPrice(form),
    rate: quoteToUInfo.quoteToUPrice,
    ask: (params, open_price) => getTradeInfoAPI({ ...questionOf(params, quoteToUInfo), open_price }),
    withoutAmount: (params) => ({ ...params, invest: '' }),
    // `isSet` rejects '0' as well as an absent value, so this is false while no amount is typed or
    // a limit is missing.
    refreshes: ({ min_investment, max_investment }) =>
      [question.quote_investment, min_investment, max_investment].every(isSet),
  });
  // Asks with the fields of this render and passes the answer to `hold` before a subscriber gets
  // it. Completeness isn't tested here, which is why `getRequestInfo` runs `checkTyped` first.
  const queryNewTradeInfo = (): Observable<TradeInfo> =>
    getTradeInfoAPI({ ...question, open_price: startPrice(form) }).pipe(tap(hold));
  return { tradeInfo: checkInfo, queryNewTradeInfo, loading };
}

const PAID_FOR = ['USDT', 'BTC', 'ETH', 'SOL'];
const UNSUPPORTED_PAIR = 100101;

/** State of the form of a futures grid: the figures that it shows, and the request that it makes. */
export function useUserParams(typed: Omit<FuturesGridForm, 'triggerDirection'>) {
  const { symbolInfo: symbol, top, bottom, count, gridType, $st } = typed;
  const form: FuturesGridForm = {
    ...typed,
    triggerDirection: useTriggerDirection(symbol, typed.triggerPrice, typed.currentPrice),
  };
  const quoteToUInfo = useQuoteToUInfo({ symbol, investCoin: form.invest_coin }, form.isActive);
  const feeState = useFeeRate(symbol, form.tradeAPI);
  const { fee } = feeState;
  const { tradeInfo, queryNewTradeInfo, loading } = useGridV4FuturesTradeInfo(form, quoteToUInfo);
  // The current price is no dependency, so a moving market alone doesn't recompute these figures.
  const figures = useMemo(
    () => rangeFigures({ top, bottom, count, gridType, maxGrids: GridV4FuturesMaxGrids }, fee, symbol.precision),
    [top, bottom, count, gridType, fee, symbol.precision],
  );
  const params: FuturesGridParams = futuresGridParams(form, { fee: feeState, quoteToUInfo, tradeInfo }, figures);
  const priceError = () => checkPriceError(params, $st, form.currentPrice);

  /** Checks the form as it is now and answers the request for `createOrder`. Fails with the text of the first error. */
  const getRequestInfo = (): Observable<CreateRequest> =>
    defer(() => {
      // `defer` runs these tests anew for each subscription and turns whatever is thrown inside it
      // into an error of the observable. That is how `checkTyped` can stop the flow although its
      // result is ignored.
      if (!PAID_FOR.includes(symbol.quote)) {
        const message = $st('futures_grid_pair_unsupported');
        return throwError(() => ErrorGenerate.generateError(UNSUPPORTED_PAIR, 'unsupported quote coin', { message }));
      }
      const mistake = priceError();
      if (mistake) return throwError(() => mistake);
      // The exchange can't be asked about an incomplete form, and the user should read what is missing.
      checkTyped({ form, params }, $st);
      // Slippage of the answer on screen, undefined while there is none. The request gets it next
      // to the fresh answer, whose slippage can differ.
      const shownSlippage = tradeInfo?.slippage;
      return queryNewTradeInfo().pipe(
        map((fresh) => ({
          request: futuresGridRequest({ form, params, quoteToUInfo, tradeInfo: fresh, shownSlippage }, $st),
          tradeInfo: fresh,
        })),
      );
    });
  return { ...params, quoteToUInfo, tradeInfo, tradeInfoLoading: loading, checkPriceError: priceError, getRequestInfo };
}
