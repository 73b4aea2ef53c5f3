/*
 * Derives on each render what a simple futures form shows, from its inputs and from live market
 * data. Margin times leverage gives the position value, the order book turns that value into a
 * fill price per side, and each fill price leads to a liquidation price. Ticker, leverage table
 * and fee rate are gathered in `known`, which the margin range, the liquidation prices and the
 * request share, so display and check rest on the same data. Opening runs the check first, then
 * sends, and notes the creation only after an answer.
 */
import { useMemo } from 'react';
import { defer, type Observable, of, switchMap, tap } from 'rxjs';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useTicker } from '@/lib/quotation/tickerHooks';
import type { NewSimpleFuture } from '@/lib/trade/wireFuturesTrade';
import { useFuturesFeeRate } from '../contract/feeRate';
import { useLeverageConfig } from '../contract/leverageTables';
import type { CustomOrderSide } from '../wireFutures';
import { fillPrice, useBookFor } from './fillPrice';
import { noteCreated } from './openSimpleFutures';
import { SimpleFuturesAPI } from './SimpleFuturesAPI';
import { type KnownOfSimple, liquidationOf, marginRange, requestOfSimple, type SimpleFuturesForm } from './simpleEntry';
import { rangesOfNew, statesOfStops } from './simpleStops';

const BOTH_SIDES = ['asks', 'bids'] as const;
const BOOK = { step: 50, duration: 1000 };

interface Options extends SimpleFuturesForm, Pick<KnownOfSimple, 'keyId' | 'quoteBalance'> {
  isFocused?: boolean;
}

/** State of the form for a simple future: prices for buying and selling, the limits, and the way to open the order. */
export function useSimpleFuturesForm({ keyId, quoteBalance, isFocused = true, ...form }: Options) {
  const { symbolInfo, invest, leverage, tpslParams } = form;
  const { base, quote, symbol, precision } = symbolInfo;
  const latestPrice = useTicker({ base, quote, isActive: isFocused })?.latest;
  const { data: leverageConfig } = useLeverageConfig(symbol);
  const takerFeeRate = useFuturesFeeRate(symbolInfo)?.takerFeeRate;
  const known: KnownOfSimple = { keyId, quoteBalance, latestPrice, leverageConfig, takerFeeRate };

  // Size of the position, not the money paid: an `invest` of 25 at leverage 10 gives 250, and the
  // book must cover those 250.
  const volume = SafeDecimal.mul(invest, leverage);
  const value = volume.toNumber();
  const book = useBookFor(symbolInfo, value, BOTH_SIDES, { ...BOOK, isActive: isFocused });
  // A purchase fills against the asks and a sale against the bids. Rounding goes against the user:
  // with a precision of 2, 100.001 shows as 100.01 for buying and as 100.00 for selling.
  const priceOf = (side: CustomOrderSide) => {
    const price = book && fillPrice(side === 'buy' ? book.asks : book.bids, value);
    const rounding = side === 'buy' ? SafeDecimal.ROUND_CEIL : SafeDecimal.ROUND_DOWN;
    return price === undefined ? undefined : NumberCommonUtils.formatterDecimalToStr(price, precision, rounding);
  };
  const [buyAvgPrice, sellAvgPrice] = [priceOf('buy'), priceOf('sell')];
  // Stays undefined while the fee rate is unknown; `statesOfStops` then gets no limits.
  const tpslLimit = useMemo(
    () => (takerFeeRate ? rangesOfNew({ leverage, takerFeeRate }) : undefined),
    [leverage, takerFeeRate],
  );

  // `defer` runs the check at subscription, so an error thrown by `requestOfSimple` reaches the
  // subscriber's error handler instead of the caller.
  const checkAndGetRequest = (side: CustomOrderSide): Observable<NewSimpleFuture> =>
    defer(() => of(requestOfSimple(form, known, side)));
  return {
    volume: volume.toString(),
    tradeLimit: marginRange(form, known),
    /** Average price at which the order would fill; absent where the order book doesn't reach far enough. */
    buyAvgPrice,
    sellAvgPrice,
    longLiquiPrice: buyAvgPrice && liquidationOf(form, 'buy', buyAvgPrice, known),
    shortLiquiPrice: sellAvgPrice && liquidationOf(form, 'sell', sellAvgPrice, known),
    tpslLimit,
    tpslState: statesOfStops(tpslParams, tpslLimit),
    checkAndGetRequest,
    /** Opens the order, sent once. After a lost answer the list of open orders tells whether there is a new one. */
    openOrder: (side: CustomOrderSide) =>
      checkAndGetRequest(side).pipe(switchMap(SimpleFuturesAPI.createOrder), tap(noteCreated)),
  };
}
