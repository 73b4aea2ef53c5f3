import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { BehaviorSubject, type Observable } from 'rxjs';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { LivePrices } from '@/lib/trade/profit/livePrices';
import { atPrices, type ProfitFigures, profitOf } from '@/lib/trade/profit/orderProfit';
import { botOrderTickers, pairsOfOrders } from '../market/botOrderTickers';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';
import { usePageFocused } from '../PageFocusManager';

const NO_PRICES: LivePrices = new Map();

/** Texts and numbers that a row shows of an order, by name. */
type Figures = Readonly<Record<string, string | number | undefined>>;

/** The current figures, and each change of them. */
export type LiveFigures<F> = Observable<F> & { readonly value: F };

/**
 * Writes the figures of an order that is valued at the current prices. Pass the same function until the figures are to
 * be written differently.
 */
export type WriteFigures<O extends ExchangeOrder, F extends Figures> = (order: O, profit: ProfitFigures) => F;

/**
 * Live figures for the rows of long lists. They are written once for each price, and `LiveText` draws only the texts
 * that changed. Nothing is followed while the screen is hidden or the row isn't visible.
 */
export function useLiveFigures<O extends ExchangeOrder, F extends Figures>(
  order: O,
  write: WriteFigures<O, F>,
  isVisible: boolean,
): LiveFigures<F> {
  const isActive = usePageFocused() && isVisible;
  const prices = useRef(NO_PRICES);
  const figuresNow = () => {
    const valued = atPrices(order, prices.current);
    return write(valued, profitOf(valued));
  };
  const [figures] = useState(() => new BehaviorSubject(figuresNow()));
  const latest = useRef(figuresNow);
  const drawn = useRef({ order, write });
  useLayoutEffect(() => {
    latest.current = figuresNow;
    if (drawn.current.order === order && drawn.current.write === write) return;
    drawn.current = { order, write };
    figures.next(figuresNow());
  });

  const names = JSON.stringify(pairsOfOrders([order], ExchangeDataProvider.market));
  useEffect(() => {
    if (!isActive) return;
    const following = botOrderTickers(JSON.parse(names)).subscribe((news) => {
      prices.current = news;
      figures.next(latest.current());
    });
    return () => following.unsubscribe();
  }, [names, isActive, figures]);
  return figures;
}
