import { lazyScreenWith } from '@/ui/lazyScreen';

export { showConstraintFactorAuthWarning, showKYCLevelGuide } from './accountGuides';
export { CreateOrderPrepare } from './CreateOrderPrepare';
export { type FollowOrder, type NewOrder, OrderCreator } from './create/OrderCreator';
export { checkMarketTradingCost } from './forms/checkMarketTradingCost';
export { useMarketChecks } from './manual/useMarketChecks';
export { useOrderChecks } from './manual/useOrderChecks';
export { showFactorAuthWarning } from './showFactorAuthWarning';
export { onCreateOrderSuccess, useManualTrade } from './useManualTrade';

const lazyPart = lazyScreenWith('manualTrade', 'trading', 'orderForms', 'charts', 'markets', 'signIn', 'identity');

/** Buying and selling by hand. It is as high as its content, for a page that scrolls. */
export const ManualPage = lazyPart(() => import('./manual/ManualPage'));

/** The finished orders of the order history. */
export const ManualOrderList = lazyPart(() => import('./orders/ManualOrderList'));
