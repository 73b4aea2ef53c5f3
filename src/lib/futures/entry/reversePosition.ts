import { catchError, defer, forkJoin, lastValueFrom, type Observable, of, switchMap, throwError, timer } from 'rxjs';
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { readFuturesAccount } from '../account/futuresAccount';
import { calcReverseMaxCanBuy, getPriceDiff } from '../account/openable';
import { getPositionSide, isOpenCloseMode, isOrderCrossMode } from '../account/orderRules';
import type { FuturesPosition } from '../account/positions';
import type { FuturesAccount } from '../account/toAccount';
import { FuturesApi } from '../api/futuresApi';
import { type FuturesFeeRate, readFeeRate } from '../contract/feeRate';
import { queryFuturesIndexOnce } from '../contract/queryFuturesIndexOnce';
import { forOneUser } from '../FuturesUser';
import {
  cloneError,
  POSITION_CHANGED,
  REVERSE_ONLY_CLOSED,
  REVERSE_QTY_LOW_THAN_MIN,
  TRADE_NO_AVAILABLE,
  TRADE_QTY_HIGH_THAN_MAX,
  TRADE_SYMBOL_INFO_NONE,
} from '../futuresErrors';
import { CustomOrderSide, CustomOrderType } from '../wireFutures';
import type { NewFuturesOrder } from '../wireFuturesRequests';
import { TradeValidator } from './TradeValidator';

/** What the exchange needs to close a position before it takes the next order. */
const PAUSE = 300;

/** How a position is turned into the opposite one. */
export interface Reversal {
  /** As it was when the amounts were worked out. */
  position: FuturesPosition;
  /** One that closes and one that opens, or a single one that does both. */
  requests: readonly [NewFuturesOrder, NewFuturesOrder?];
}

interface Known {
  account: FuturesAccount;
  feeRate: FuturesFeeRate;
  markPrice: string;
  /** Without it, the mark price is taken for what is paid. */
  latestPrice?: DecimalInput;
}

function checkOpening(quantity: SafeDecimal, symbol: SymbolRecord, price: SafeDecimal): void {
  if (!quantity.gt(0)) throw TRADE_NO_AVAILABLE;
  const [min, max] = TradeValidator.getMarketQtyRange(symbol, price);
  if (quantity.lt(min)) throw cloneError(REVERSE_QTY_LOW_THAN_MIN, { min: min.toString() });
  if (quantity.gt(max)) throw TRADE_QTY_HIGH_THAN_MAX;
}

/** The orders that close a position and open the opposite one: as large as the margin allows, at most of the same size. */
export function reversalOf(position: FuturesPosition, symbol: SymbolRecord, known: Known): Reversal {
  const { account, feeRate, markPrice, latestPrice } = known;
  const balance = account.balanceMap.get(symbol.quote);
  if (!balance) throw TRADE_NO_AVAILABLE;
  const held = SafeDecimal.abs(position.positionQuantity);
  const side = new SafeDecimal(position.positionQuantity).gte(0) ? CustomOrderSide.SELL : CustomOrderSide.BUY;
  const tradePrice = TradeValidator.getAvgMarketPrice(symbol, markPrice, side);
  const priceDiff = getPriceDiff({ latestPrice, markPrice, orderSide: side });
  // To close the position costs a fee, and what the price is worse than the one that profits are reckoned with.
  const closingCost = tradePrice.mul(feeRate.takerFeeRate).add(priceDiff).mul(held);
  const most = calcReverseMaxCanBuy({
    markPrice,
    tradePrice,
    position,
    reverseQtyAbs: held,
    availableMargin: new SafeDecimal(balance.availableMargin).sub(closingCost),
    totalUPNL: balance.unrealized_pnl,
    totalInitMargin: balance.total_initial_margin,
    priceDiff,
  });
  const textOf = (quantity: SafeDecimal) => NumberCommonUtils.formatterDecimalToStr(quantity, symbol.amount);
  const opened = new SafeDecimal(textOf(SafeDecimal.min(most.sub(held), held)));
  const isHedge = isOpenCloseMode(account.positionMode);
  const inTwo = isHedge || !isOrderCrossMode(position.isolated_mode);
  checkOpening(opened, symbol, tradePrice);
  if (!inTwo) checkOpening(opened.add(held), symbol, tradePrice);

  const order = { type: CustomOrderType.MARKET_QTY, symbol: symbol.symbol, side, confirmed_sensitive: true } as const;
  const opening = { ...order, position_side: getPositionSide(account.positionMode, false, side) };
  if (!inTwo) return { position, requests: [{ ...opening, amount: textOf(opened.add(held)) }] };
  const closing = { ...order, position_side: getPositionSide(account.positionMode, true, side), amount: textOf(held) };
  return { position, requests: [closing, { ...opening, amount: textOf(opened) }] };
}

/** The position as it is now. A stop, or the exchange itself, may have closed it since the screen was drawn. */
function findHeld(account: FuturesAccount, { position_id, positionQuantity }: FuturesPosition): FuturesPosition {
  const held = account.positionIdMap.get(position_id);
  if (!held || !new SafeDecimal(held.positionQuantity).eq(positionQuantity)) throw POSITION_CHANGED;
  return held;
}

/** What a reversal would send, for people to agree to. */
export const queryReverseRequest = (position: FuturesPosition, latestPrice?: DecimalInput): Observable<Reversal> =>
  defer(() => {
    const symbol = getTradeDependencyInstance().getSymbolInfo(position.symbol);
    if (!symbol) throw TRADE_SYMBOL_INFO_NONE;
    return forkJoin({
      account: readFuturesAccount(),
      index: queryFuturesIndexOnce(position.symbol),
      feeRate: readFeeRate(symbol),
    }).pipe(
      switchMap(({ account, index, feeRate }) =>
        of(
          reversalOf(findHeld(account, position), symbol, {
            account,
            feeRate,
            markPrice: index.mark_price,
            latestPrice,
          }),
        ),
      ),
    );
  });

/** The position is closed already: people must hear that it is. What isn't known stays so. */
const onlyClosed = (failure: unknown) =>
  throwError(() =>
    isOutcomeUnknown(failure)
      ? failure
      : cloneError(REVERSE_ONLY_CLOSED, { reason: ErrorGenerate.formatterError(failure).message }),
  );

/**
 * Reverses a position that is still as it was. Once begun, it goes on to its end, also when nobody listens any more: half of
 * it would leave people without a position.
 */
export const reverseWithRequest = ({ position, requests: [one, other] }: Reversal): Observable<unknown> =>
  defer(() =>
    lastValueFrom(
      readFuturesAccount().pipe(
        switchMap((account) => {
          findHeld(account, position);
          return FuturesApi.postCustomOrder(one);
        }),
        switchMap((answer) =>
          other
            ? timer(PAUSE).pipe(
                switchMap(() => FuturesApi.postCustomOrder(other)),
                catchError(onlyClosed),
              )
            : of(answer),
        ),
        forOneUser,
      ),
    ),
  );

/** Both at once, for people who want no question. */
export const reverseAction = (position: FuturesPosition, latestPrice?: DecimalInput): Observable<unknown> =>
  queryReverseRequest(position, latestPrice).pipe(switchMap(reverseWithRequest));
