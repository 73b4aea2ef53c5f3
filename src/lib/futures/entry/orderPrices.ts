import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { above0 } from '../above0';
import { CustomOrderSide } from '../wireFutures';
import { TradeValidator } from './TradeValidator';
import type { FuturesForm } from './tradeParamsOf';

/** Prices that an order is calculated with, each empty until it is known. */
export interface OrderPrices {
  last: string;
  mark: string;
  /** Price at which a typed value becomes an amount. */
  trade: string;
  /** Price at which the order is expected to fill; `average` also counts how far a large order moves the market. */
  expected: string;
  average: string;
  /**
   * Price at which the order fills if it fills now: a limit on the far side of the market fills at the market price.
   */
  fill: string;
  /** Price that takes the most margin. */
  worst: string;
}

const textOf = (price: DecimalInput): string => above0(price)?.toString() ?? '';

export function pricesOf(form: FuturesForm, markPrice: string | undefined): OrderPrices {
  const { symbolInfo, orderSide, orderTypeUI, reduceOnly, triggerPrice } = form;
  const isBuy = orderSide === CustomOrderSide.BUY;
  const last = textOf(triggerPrice ?? form.curPrice);
  const mark = textOf(triggerPrice ?? markPrice);
  if (orderTypeUI === 'limit') {
    const limit = textOf(form.price);
    const fill = limit && last && textOf(isBuy ? SafeDecimal.min(limit, last) : SafeDecimal.max(limit, last));
    return { last, mark, trade: limit, expected: limit, average: limit, fill, worst: isBuy ? limit : fill };
  }
  const moved = mark && textOf(TradeValidator.getAvgMarketPrice(symbolInfo, mark, orderSide, reduceOnly));
  const average = triggerPrice === undefined ? moved : mark;
  const worst = textOf(SafeDecimal.max(average, last));
  return { last, mark, trade: last, expected: mark, average, fill: last, worst };
}
