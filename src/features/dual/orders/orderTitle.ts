/*
 * Gives a component a function that words the title of an order from its side, base coin and
 * strike. The hook is called once per render, and the function it returns can then be used for
 * many orders, for instance in a loop.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { priceWithCoin } from '@/lib/common/figures';
import { isBaseSide, isTrialOrder } from '@/lib/earn/dualFigures';
import type { WireDualOrder } from '@/lib/earn/wireDual';

type Named = Pick<WireDualOrder, 'dual_type' | 'base' | 'currency' | 'strike' | 'extra'>;

/** Title of an investment: "Sell BTC at 95,000 USDT". */
export function useDualOrderTitle(): (order: Named) => string {
  const $st = useStr();
  return (order) => {
    const { base, currency } = order;
    const title = $st(isBaseSide(order) ? 'dual_sell_at' : 'dual_buy_at', {
      base,
      strike: priceWithCoin(order.strike, currency, { exact: true }),
    });
    return isTrialOrder(order) ? `${title} (${$st('dual_trial')})` : title;
  };
}
