import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PricePoint } from '@/lib/quotation/priceLine';

interface Window {
  /** Start of the chart, in seconds. */
  start: number;
  end: number;
}

interface Line {
  data: readonly PricePoint[];
  strike: number;
  window: Window;
  /** The current price. */
  latest?: PricePoint;
  /** Price at which the investment was settled; "0" until then. */
  settledPrice?: string;
  width: number;
  height: number;
}

/** Room above the highest price and below the lowest. */
const SPARE = 0.05;

const settled = (price: string | undefined): number | undefined => (price ? Number(price) || undefined : undefined);

/** Whether the price that counts has reached the strike. A price equal to the strike has reached it. */
export function isAboveStrike({ data, strike, latest, settledPrice }: Omit<Line, 'window' | 'width' | 'height'>) {
  const price = settled(settledPrice) ?? latest?.y ?? data.at(-1)?.y;
  return price === undefined ? undefined : new SafeDecimal(price).gte(strike);
}

/** Places of the price line, its last point and the strike in a box; nothing while there are no prices. */
export function layOutLine({ data, strike, window, latest, settledPrice, width, height }: Line) {
  const { start, end } = window;
  const close = settled(settledPrice);
  const points = [...data];
  if (points.length > 0) {
    if (close !== undefined) points.push({ x: end, y: close });
    else if (latest && latest.x > (points.at(-1)?.x ?? 0)) points.push(latest);
  }
  const shown = points.filter(({ x }) => x >= start && x <= end).sort((a, b) => a.x - b.x);
  const last = shown.at(-1);
  if (!last || end <= start) return undefined;
  const prices = [...shown.map(({ y }) => y), strike];
  const [low, high] = [Math.min(...prices), Math.max(...prices)];
  // Without spare room the strike would lie on the edge, and small moves would fill the box.
  const spare = Math.max((high - low) * 0.15, high * SPARE * 0.1);
  const [bottom, top] = [low - spare, high + spare];
  const placeOf = ({ x, y }: PricePoint): PricePoint => ({
    x: ((x - start) / (end - start)) * width,
    y: ((top - y) / (top - bottom)) * height,
  });
  return {
    path: `M${shown
      .map(placeOf)
      .map(({ x, y }) => `${x.toFixed(1)},${y.toFixed(1)}`)
      .join('L')}`,
    last: placeOf(last),
    lastPrice: last.y,
    strike: placeOf({ x: start, y: strike }).y,
  };
}
