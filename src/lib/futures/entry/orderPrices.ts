import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { above0 } from '../above0';
import { CustomOrderSide } from '../wireFutures';
import { TradeValidator } from './TradeValidator';
import type { FuturesForm } from './tradeParamsOf';

/** The prices that an order is reckoned with, each empty until it is known. */
export interface OrderPrices {
  last: string;
  mark: string;
  /** At which a typed value becomes an amount. */
  trade: string;
  /** At which it is expected to fill, without and with what a large order moves. */
  expected: string;
  average: string;
  /** At which it fills if it fills now: a limit on the far side of the market does so at the market. */
  fill: string;
  /** The one that takes the most margin. */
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
