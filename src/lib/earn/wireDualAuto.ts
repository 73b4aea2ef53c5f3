/** Paths of strategies that invest again by themselves, after the host of the finance service. */
export const DUAL_AUTO_PATHS = {
  config: '/dual_auto/conf/',
  /** POST begins a strategy; GET reads one. */
  invest: '/dual_auto/invest/',
  transfer: '/dual_auto/invest/transfer/',
  modifyParams: '/dual_auto/invest/modify_conf/',
  cancelTransfer: '/dual_auto/invest/transfer/cancel/',
  release: '/dual_auto/invest/release/',
  close: '/dual_auto/invest/close/',
  cancelClose: '/dual_auto/invest/cancel_close/',
  collect: '/dual_auto/invest/collect/',
  revokeOrder: '/dual_auto/invest/revoke/',
  shareOrder: '/dual_auto/order/gene_share/',
  modifyOrderNote: '/dual_auto/invest/note/',
  records: '/dual_auto/invest/records/',
  history: '/dual_auto/invest/history/',
  bills: '/dual_auto/invest/bills/',
  getShareOrder: '/dual_auto/order/share/',
  smartProducts: '/dual_auto/smart/products/',
  commonProducts: '/dual_auto/common/products/',
  selectProducts: '/dual_auto/select/products/',
} as const;

/** Rule by which a strategy chooses its next product. */
export const DCAutoSubOrderType = {
  price_limit: 'price_limit',
  target_return: 'target_return',
  price_limit_bound: 'price_limit_bound',
  price_limit_market_bound: 'price_limit_market_bound',
  cycle_buy: 'cycle_buy',
  adv_cycle_buy: 'adv_cycle_buy',
} as const;
export type DCAutoSubOrderType = (typeof DCAutoSubOrderType)[keyof typeof DCAutoSubOrderType];

/** Whether a strategy goes on after its first product. */
export const OrderReinvestState = { close: 'close', open: 'open' } as const;
export type OrderReinvestState = (typeof OrderReinvestState)[keyof typeof OrderReinvestState];

export interface WireDualAutoId {
  qv_order_id: string;
  qv_order_type: 'dual_auto';
}

export interface WireDualAutoPage<T> {
  list: T[];
  has_more: boolean;
  next_token: string;
}
