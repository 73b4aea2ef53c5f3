/** Paths at the order service, whose host is `TRADE_HOST`. */
export const ORDER_SERVICE_PATHS = {
  /** Id under which a bot is shared. The first request creates it. */
  shareId: '/orders/order_share_id/',
  savedParams: '/orders/saved_params/',
  deletedParams: '/orders/saved_params/delete/',
  startSignals: '/orders/start_signals/',
  martingaleAdvice: '/ai/martingale_strategy/',
  martingaleAdviceForMany: '/ai/batch_martingale_strategy/',
  martingaleLeast: '/orders/martingale/min_investment/',
  /** Published portfolios that every user can take over. */
  rebalanceIndices: '/orders/smart_rebalance/indices/',
  loanTerms: '/loans/terms/',
  loanLeft: '/loans/left/',
  loanRecords: '/loans/records/',
  swapFee: '/order/swap_fee',
} as const;

/** Paths at the balance service, whose host is `balanceApiHost`. */
export const BALANCE_SERVICE_PATHS = {
  convert: '/convert/',
  transfer: '/transfer/',
  history: '/balance_history/',
  /** The user's holdings, grouped by place. `holdingPage` is one group in pages. */
  holdings: '/balances_full',
  holdingPage: '/balances_full/detail/',
  /** The user's holdings by account and coin. */
  coinHoldings: '/balances_coins/',
  /** Gifts of the exchange to the user, by kind. */
  grants: '/transfer/record/',
} as const;

/** Paths at the wallet service, whose host is `walletApiHost`. */
export const WALLET_SERVICE_PATHS = {
  /** Every coin on every chain, by POST. */
  coins: '/get_coins',
  coinsV2: '/get_coins_v2',
  depositAddress: '/deposit_address/',
  /** The user's deposits and withdrawals. */
  transactions: '/transactions/',
  withdraw: '/withdraw/',
  cancelWithdrawal: '/cancel_withdraw/',
  /** Whether an address belongs to one of the exchange's own wallets. */
  addressInfo: '/address_info/',
  moves: '/move_records/',
  /** Remaining limits of a payment channel. */
  remainingQuota: '/channel_remain_quota/',
  quotaRules: '/quota_rules/',
  usedQuota: '/used_quota/',
  whitelist: '/withdraw_whitelist/',
  addresses: '/address_book/',
  addressChanges: '/address_book/change/',
  taxReport: '/get_tax_report/',
  sendTaxReport: '/send_tax_report/',
} as const;

/** Paths at the first wallet service, the host `tradeRPCHost`. All are POST, and signed. */
export const BROKER_PATHS = {
  records: '/broker/fill_fetch_record',
  verifyCode: '/broker/verify_code',
  balance: '/broker/merge_balance',
} as const;

/** Paths at the finance service for coins that are lent out for interest. */
export const DEPOSIT_PATHS = {
  coins: '/deposit/coins/',
  positions: '/deposit/positions/',
  interestSums: '/deposit/interest_sums/',
  invest: '/deposit/invest/',
  redeem: '/deposit/redeem/',
  /** Collects interest. */
  collect: '/deposit/collect/',
  records: '/deposit/records/',
  interests: '/deposit/interests/',
} as const;
