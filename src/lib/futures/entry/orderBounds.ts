import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { getEstNotional, SAFE_PART } from '../account/openable';
import { isOpenCloseMode } from '../account/orderRules';
import type { FuturesPosition } from '../account/positions';
import { rowOfLeverage } from '../contract/leverageTables';
import {
  type FuturesError,
  TRADE_FUTURES_AVAILABLE_NOT_ENOUGH,
  TRADE_QTY_HIGH_THAN_MAX,
  TRADE_QUOTE_HIGH_THAN_MAX,
} from '../futuresErrors';
import { InvestSymbolSide } from '../wireFutures';
import { getMaxCanBuy } from './futuresTradeUtils';
import type { OrderTerms } from './liquidationAfter';
import type { OrderPrices } from './orderPrices';
import { TradeValidator } from './TradeValidator';
import type { FuturesForm, KnownOfOrder } from './tradeParamsOf';
import { type FuturesTradeParams, notionalExceeded } from './verifyFuturesOrder';

const { formatterDecimalToStr } = NumberCommonUtils;

/** Largest order that the contract allows, in the unit of the typed amount. */
export function symbolBound(
  { symbolInfo, orderTypeUI }: Pick<FuturesForm, 'symbolInfo' | 'orderTypeUI'>,
  isBase: boolean,
  average: DecimalInput,
): SafeDecimal {
  if (orderTypeUI === 'limit') {
    const most = TradeValidator.getMaxLimitQty(symbolInfo);
    return isBase ? most : most.mul(average);
  }
  const most = TradeValidator.getMaxMarketQty(symbolInfo);
  const value = TradeValidator.getMaxMarketSpending(symbolInfo);
  return (isBase ? SafeDecimal.min(most, value.div(average)) : SafeDecimal.min(most.mul(average), value)).mul(
    SAFE_PART,
  );
}

/** An order form, with the account, prices and positions that it is checked against. */
export interface Sum {
  form: FuturesForm;
  known: KnownOfOrder;
  prices: OrderPrices;
  places: number;
  investSide: FuturesTradeParams['investSide'];
  investQty: string;
  closes: SafeDecimal;
  position?: FuturesPosition;
  rPosition?: FuturesPosition;
}

export interface Bounds extends Pick<FuturesTradeParams, 'canBuy' | 'esNotional'> {
  canBuyDisplay: string;
  /** Error in the amount; none for a good one. */
  errorInfo?: FuturesError;
}
const NO_BOUNDS: Bounds = { canBuy: '', canBuyDisplay: '' };

function closingBounds({ known, prices, places, investSide, closes }: Sum): Bounds {
  if (!known.account) return NO_BOUNDS;
  const most = investSide === InvestSymbolSide.base ? closes : closes.mul(prices.mark || prices.last);
  // A position can grow until the order arrives, and the exchange closes no more than there is. So there is a limit
  // only where nothing is held.
  const isNone = isOpenCloseMode(known.account.positionMode) && closes.isZero();
  return { canBuyDisplay: formatterDecimalToStr(most, places), canBuy: isNone ? '0' : '' };
}

function openingBounds(sum: Sum, terms: OrderTerms): Bounds {
  const { form, prices, places, investSide, investQty, closes, position, rPosition } = sum;
  const { symbolInfo, orderSide, orderTypeUI } = form;
  const { account, info, leverageConfig } = terms;
  const leverageRow = rowOfLeverage(leverageConfig, info.leverage);
  if (!leverageRow || !prices.average || !prices.trade) return NO_BOUNDS;
  const isBase = investSide === InvestSymbolSide.base;
  const isLimit = orderTypeUI === 'limit';
  const hasPositions = account.positions.length > 0;
  const margin = SafeDecimal.mul(
    account.balanceMap.get(symbolInfo.quote)?.availableMargin,
    hasPositions ? SAFE_PART : 1,
  );
  const byMargin = getMaxCanBuy({
    isLimit,
    investSide,
    power: SafeDecimal.max(margin.add(form.releaseOrderMargin).mul(info.leverage), 0),
    closes,
    price: prices.trade,
    worstPrice: prices.worst,
  });
  const [esNotional, room] = getEstNotional({
    positionMode: account.positionMode,
    positionQty: position?.positionQuantity,
    reversePositionQty: rPosition?.positionQuantity,
    invest: investQty,
    investSide,
    orderSide,
    reduceOnly: false,
    isLimitOrder: isLimit,
    precision: symbolInfo.precision,
    amountPrecision: symbolInfo.amount,
    leverageRow,
    marginType: info.marginType,
    markPrice: prices.mark,
    esMarkPrice: prices.expected,
    // The exchange values a new position at its cost, which can be more than the mark price.
    avgMarkPrice: isLimit ? prices.average : prices.worst,
  });
  const bySymbol = symbolBound(form, isBase, prices.average);
  const canBuy = formatterDecimalToStr(SafeDecimal.min(bySymbol, byMargin, room), places);
  const amount = new SafeDecimal(investQty);
  const tooLarge = isBase ? TRADE_QTY_HIGH_THAN_MAX : TRADE_QUOTE_HIGH_THAN_MAX;
  const errorInfo = [
    amount.gt(byMargin) && TRADE_FUTURES_AVAILABLE_NOT_ENOUGH,
    amount.gt(bySymbol) && tooLarge,
    amount.gt(room) &&
      notionalExceeded({ symbol: symbolInfo, leverage: info.leverage, leverageConfigRow: leverageRow }),
  ].find((error) => error !== false);
  return { canBuy, canBuyDisplay: canBuy, esNotional, errorInfo };
}

/** Limits for the amount of an order; none until everything that they depend on is known. */
export function boundsOf(sum: Sum, terms: OrderTerms | undefined): Bounds {
  if (sum.form.reduceOnly) return closingBounds(sum);
  return terms ? openingBounds(sum, terms) : NO_BOUNDS;
}
