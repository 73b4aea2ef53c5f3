import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { isBaseSide, isSettled } from '@/lib/earn/dualFigures';
import type { WireDualOrder } from '@/lib/earn/wireDual';

const YEAR = 365 * DAY;

/** Annualized return of an investment, in percent. */
export function yearlyReturn(order: WireDualOrder): SafeDecimal | undefined {
  const lasts = order.expire_time - order.create_time;
  if (lasts <= 0) return undefined;
  const earned = isBaseSide(order) ? order.base_settle_ratio : order.currency_settle_ratio;
  return SafeDecimal.mul(earned, YEAR).div(lasts).mul(100);
}

/**
 * Return of an investment that is settled, in percent of what was invested. A coin that came back instead counts by the
 * price of that moment: a sale below the market isn't a loss of everything.
 */
export function latestReturn(order: WireDualOrder): SafeDecimal | undefined {
  const { base_filled, base_settlement, currency_filled, currency_settlement, delivery_price: price } = order;
  if (!isSettled(order) || !new SafeDecimal(price).gt(0)) return undefined;
  const [own, back] = isBaseSide(order)
    ? [base_filled, new SafeDecimal(currency_settlement).div(price).add(base_settlement)]
    : [currency_filled, SafeDecimal.mul(base_settlement, price).add(currency_settlement)];
  return new SafeDecimal(own).isZero() ? undefined : back.div(own).sub(1).mul(100);
}
