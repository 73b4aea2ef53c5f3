import {
  catchError,
  defer,
  forkJoin,
  lastValueFrom,
  map,
  type Observable,
  of,
  switchMap,
  throwError,
  timer,
} from 'rxjs';
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { readFuturesAccount } from '../account/futuresAccount';
import { calcReverseMaxCanBuy, getEstNotional, getPriceDiff } from '../account/openable';
import { getPositionSide, isOpenCloseMode, isOrderCrossMode } from '../account/orderRules';
import type { FuturesPosition } from '../account/positions';
import type { FuturesAccount } from '../account/toAccount';
import { FuturesApi } from '../api/futuresApi';
import { type FuturesFeeRate, readFeeRate } from '../contract/feeRate';
import { readLeverageConfigure, rowOfLeverage } from '../contract/leverageTables';
import { queryFuturesIndexOnce } from '../contract/queryFuturesIndexOnce';
import type { SymbolTradeInfo } from '../contract/symbolTradeInfo';
import { forOneUser } from '../FuturesUser';
import {
  cloneError,
  POSITION_CHANGED,
  REVERSE_ONLY_CLOSED,
  REVERSE_QTY_LOW_THAN_MIN,
  TRADE_NO_AVAILABLE,
  TRADE_NO_LEVERAGE_ROW,
  TRADE_QTY_HIGH_THAN_MAX,
  TRADE_SYMBOL_INFO_NONE,
} from '../futuresErrors';
import { CustomOrderSide, CustomOrderType, FutureMarginType, InvestSymbolSide } from '../wireFutures';
import type { WireRiskTable } from '../wireFuturesRecords';
import type { NewFuturesOrder } from '../wireFuturesRequests';
import { symbolBound } from './orderBounds';
import { TradeValidator } from './TradeValidator';
import { type FuturesForm, tradeParamsOf } from './tradeParamsOf';

/** Milliseconds that the exchange needs to close a position before it takes the next order. */
const PAUSE = 300;

/** Orders that turn a position into the opposite one. */
export interface Reversal {
  /** The position as it was when the amounts were worked out. */
  position: FuturesPosition;
  /** Either an order that closes and one that opens, or a single order that does both. */
  requests: readonly [NewFuturesOrder, NewFuturesOrder?];
}

interface Known {
  account: FuturesAccount;
  feeRate: FuturesFeeRate;
  leverageConfig: WireRiskTable;
  markPrice: string;
  /** Without the latest price, the order is assumed to fill at the mark price. */
  latestPrice?: DecimalInput;
}

const readKnown = (symbol: SymbolRecord): Observable<Known> =>
  forkJoin({
    account: readFuturesAccount(),
    markPrice: queryFuturesIndexOnce(symbol.symbol).pipe(map(({ mark_price }) => mark_price)),
    feeRate: readFeeRate(symbol),
    leverageConfig: readLeverageConfigure(symbol.symbol),
  });

/** Leverage and type of margin of a position; the opposite one gets the same. */
const infoOf = ({ leverage, isolated_mode }: FuturesPosition): SymbolTradeInfo => ({
  leverage: Number(leverage),
  marginType: isOrderCrossMode(isolated_mode) ? FutureMarginType.CROSS : FutureMarginType.ISOLATED,
});

function checkOpening(quantity: SafeDecimal, symbol: SymbolRecord, price: DecimalInput): void {
  if (!quantity.gt(0)) throw TRADE_NO_AVAILABLE;
  const [min] = TradeValidator.getMarketQtyRange(symbol, price);
  if (quantity.lt(min)) throw cloneError(REVERSE_QTY_LOW_THAN_MIN, { min: min.toString() });
}

/** Largest amount that the opposite side can still take, by its leverage and by the contract's own limit. */
function roomFor(
  position: FuturesPosition,
  symbol: SymbolRecord,
  { account, leverageConfig, markPrice }: Known,
  price: SafeDecimal,
): SafeDecimal {
  const { positionMode, positionMap } = account;
  const { leverage, marginType } = infoOf(position);
  const leverageRow = rowOfLeverage(leverageConfig, leverage);
  if (!leverageRow) throw TRADE_NO_LEVERAGE_ROW;
  const beside = positionMap.get(symbol.symbol)?.find(({ position_id }) => position_id !== position.position_id);
  const [, room] = getEstNotional({
    positionMode,
    positionQty: beside?.positionQuantity,
    invest: 0,
    investSide: InvestSymbolSide.base,
    orderSide: closingSideOf(position),
    reduceOnly: false,
    isLimitOrder: false,
    precision: symbol.precision,
    amountPrecision: symbol.amount,
    leverageRow,
    marginType,
    markPrice,
    esMarkPrice: markPrice,
    avgMarkPrice: price,
  });
  return SafeDecimal.min(room, symbolBound({ symbolInfo: symbol, orderTypeUI: 'market' }, true, price));
}

const closingSideOf = ({ positionQuantity }: FuturesPosition): CustomOrderSide =>
  new SafeDecimal(positionQuantity).gte(0) ? CustomOrderSide.SELL : CustomOrderSide.BUY;

/**
 * Orders that close a position and open the opposite one. The new one is as large as margin and leverage allow, but
 * never larger than the old one.
 */
function reversalOf(position: FuturesPosition, symbol: SymbolRecord, known: Known): Reversal {
  const { account, feeRate, markPrice, latestPrice } = known;
  const balance = account.balanceMap.get(symbol.quote);
  if (!balance) throw TRADE_NO_AVAILABLE;
  const held = SafeDecimal.abs(position.positionQuantity);
  const side = closingSideOf(position);
  const tradePrice = SafeDecimal.max(TradeValidator.getAvgMarketPrice(symbol, markPrice, side), latestPrice);
  const priceDiff = getPriceDiff({ latestPrice, markPrice, orderSide: side });
  // Closing the position costs a fee, and the difference between its price and the mark price, by which profits are
  // calculated.
  const closingCost = tradePrice.mul(feeRate.takerFeeRate).add(priceDiff).mul(held);
  const most = calcReverseMaxCanBuy({
    markPrice,
    tradePrice,
    position,
    reverseQtyAbs: held,
    availableMargin: new SafeDecimal(balance.availableMargin).sub(closingCost),
    priceDiff,
  });
  const textOf = (quantity: SafeDecimal) => NumberCommonUtils.formatterDecimalToStr(quantity, symbol.amount);
  const opened = new SafeDecimal(
    textOf(SafeDecimal.min(most.sub(held), held, roomFor(position, symbol, known, tradePrice))),
  );
  const largest = TradeValidator.getMaxMarketQty(symbol);
  const inTwo =
    isOpenCloseMode(account.positionMode) || !isOrderCrossMode(position.isolated_mode) || opened.add(held).gt(largest);
  checkOpening(opened, symbol, tradePrice);
  if (held.gt(largest)) throw TRADE_QTY_HIGH_THAN_MAX;

  const order = { type: CustomOrderType.MARKET_QTY, symbol: symbol.symbol, side, confirmed_sensitive: true } as const;
  const opening = { ...order, position_side: getPositionSide(account.positionMode, false, side) };
  if (!inTwo) return { position, requests: [{ ...opening, amount: textOf(opened.add(held)) }] };
  const closing = { ...order, position_side: getPositionSide(account.positionMode, true, side), amount: textOf(held) };
  return { position, requests: [closing, { ...opening, amount: textOf(opened) }] };
}

function symbolOf({ symbol }: FuturesPosition): SymbolRecord {
  const record = getTradeDependencyInstance().getSymbolInfo(symbol);
  if (!record) throw TRADE_SYMBOL_INFO_NONE;
  return record;
}

/**
 * The position as it is now; fails if it has changed. A stop, or the exchange itself, may have closed it since the
 * screen was drawn.
 */
function findHeld(account: FuturesAccount, { position_id, positionQuantity }: FuturesPosition): FuturesPosition {
  const held = account.positionIdMap.get(position_id);
  if (!held || !new SafeDecimal(held.positionQuantity).eq(positionQuantity)) throw POSITION_CHANGED;
  return held;
}

/** Works out the orders of a reversal for the user to confirm. Sends nothing. */
export const queryReverseRequest = (position: FuturesPosition, latestPrice?: DecimalInput): Observable<Reversal> =>
  defer(() => {
    const symbol = symbolOf(position);
    return readKnown(symbol).pipe(
      map((known) => reversalOf(findHeld(known.account, position), symbol, { ...known, latestPrice })),
    );
  });

/**
 * Order for the opposite position, once the old position is closed: as much of the wanted amount as the account allows
 * by then. Prices have moved, and the profit or cost of closing is known only now.
 */
function openingNow(position: FuturesPosition, wanted: NewFuturesOrder, known: Known): NewFuturesOrder {
  const symbolInfo = symbolOf(position);
  const { latestPrice } = known;
  const form: FuturesForm = {
    symbolInfo,
    orderSide: wanted.side,
    orderTypeUI: 'market',
    reduceOnly: false,
    postOnly: false,
    investSide: InvestSymbolSide.base,
    price: '',
    qty: wanted.amount ?? '',
    curPrice: new SafeDecimal(latestPrice || known.markPrice).toString(),
  };
  const { canBuyDisplay } = tradeParamsOf(form, { ...known, info: infoOf(position) });
  const quantity = SafeDecimal.min(canBuyDisplay, form.qty);
  checkOpening(quantity, symbolInfo, form.curPrice);
  return { ...wanted, amount: quantity.toString() };
}

/** Error for a position that is closed although the opposite one wasn't opened. An unknown outcome stays unknown. */
const onlyClosed = (failure: unknown) =>
  throwError(() =>
    isOutcomeUnknown(failure)
      ? failure
      : cloneError(REVERSE_ONLY_CLOSED, { reason: ErrorGenerate.formatterError(failure).message }),
  );

/**
 * Reverses a position that hasn't changed since the orders were worked out. Once begun, this goes on to its end, even
 * without subscribers: half a reversal would leave the user without a position.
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
                // Where the account can't be read, the order goes out as it was wanted, and the exchange judges it.
                switchMap(() => readKnown(symbolOf(position)).pipe(catchError(() => of(undefined)))),
                map((known) =>
                  known ? openingNow(position, other, { ...known, latestPrice: answer.average }) : other,
                ),
                switchMap(FuturesApi.postCustomOrder),
                catchError(onlyClosed),
              )
            : of(answer),
        ),
        forOneUser,
      ),
    ),
  );

/** Works out a reversal and sends it at once, for users who want no confirmation. */
export const reverseAction = (position: FuturesPosition, latestPrice?: DecimalInput): Observable<unknown> =>
  queryReverseRequest(position, latestPrice).pipe(switchMap(reverseWithRequest));
