import { useEffect } from 'react';
import { lazyScreenWith } from '@/ui/lazyScreen';

export { showConstraintFactorAuthWarning, showKYCLevelGuide } from './accountGuides';
export { CreateOrderPrepare } from './CreateOrderPrepare';
export { type FollowOrder, type NewOrder, OrderCreator } from './create/OrderCreator';
export { useMarketChecks } from './manual/useMarketChecks';
export { useOrderChecks } from './manual/useOrderChecks';
export { showFactorAuthWarning } from './showFactorAuthWarning';
export { onCreateOrderSuccess, useManualTrade } from './useManualTrade';

type CheckMarketCost = typeof import('./forms/checkMarketTradingCost').checkMarketTradingCost;

const loadCostCheck = () => import('./forms/checkMarketTradingCost');
const checkMarketCost: CheckMarketCost = async (...order) => (await loadCostCheck()).checkMarketTradingCost(...order);

/**
 * Asks whether the order book can take an order at the market's price. It loads with the form, which names the texts
 * "manualTrade".
 */
export function useMarketCostCheck(): CheckMarketCost {
  useEffect(() => void loadCostCheck().catch(() => {}), []);
  return checkMarketCost;
}

const lazyPart = lazyScreenWith('manualTrade', 'trading', 'orderForms', 'charts', 'markets', 'signIn', 'identity');

/** Buying and selling by hand. It is as high as its content, for a page that scrolls. */
export const ManualPage = lazyPart(() => import('./manual/ManualPage'));

/** The finished orders of the order history. */
export const ManualOrderList = lazyPart(() => import('./orders/ManualOrderList'));
