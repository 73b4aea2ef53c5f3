/** Addresses at the order service, after its host. */
export const ORDER_SERVICE_PATHS = {
  /** The id under which a bot is shared, made at the first question. */
  shareId: '/orders/order_share_id/',
  savedParams: '/orders/saved_params/',
  deletedParams: '/orders/saved_params/delete/',
  startSignals: '/orders/start_signals/',
  martingaleAdvice: '/ai/martingale_strategy/',
  martingaleAdviceForMany: '/ai/batch_martingale_strategy/',
  martingaleLeast: '/orders/martingale/min_investment/',
  /** Portfolios that anybody can take over. */
  rebalanceIndices: '/orders/smart_rebalance/indices/',
  loanTerms: '/loans/terms/',
  loanLeft: '/loans/left/',
  loanRecords: '/loans/records/',
  swapFee: '/order/swap_fee',
} as const;

/** Addresses at the balance service, after its host. */
export const BALANCE_SERVICE_PATHS = {
  convert: '/convert/',
  transfer: '/transfer/',
  history: '/balance_history/',
  /** Everything by where it is, and one of its groups in pages. */
  holdings: '/balances_full/',
  holdingPage: '/balances_full/detail/',
  /** The same money by account and coin. */
  coinHoldings: '/balances_coins/',
  /** What the exchange gave to the user, by the kind of gift. */
  grants: '/transfer/record/',
} as const;

/** Addresses at the wallet service, after its host. */
export const WALLET_SERVICE_PATHS = {
  /** POST: every coin on every chain. */
  coins: '/get_coins',
  coinsV2: '/get_coins_v2',
  depositAddress: '/deposit_address/',
  /** Deposits and withdrawals. */
  transactions: '/transactions/',
  withdraw: '/withdraw/',
  cancelWithdrawal: '/cancel_withdraw/',
  /** Which of the exchange's wallets an address belongs to. */
  addressInfo: '/address_info/',
  moves: '/move_records/',
  /** What is left of a channel's quotas. */
  remainingQuota: '/channel_remain_quota/',
  quotaRules: '/quota_rules/',
  usedQuota: '/used_quota/',
  whitelist: '/withdraw_whitelist/',
  addresses: '/address_book/',
  addressChanges: '/address_book/change/',
  taxReport: '/get_tax_report/',
  sendTaxReport: '/send_tax_report/',
} as const;

/** Addresses of the first wallet service, after `tradeRPCHost`: all POST, and signed. */
export const BROKER_PATHS = {
  records: '/broker/fill_fetch_record',
  verifyCode: '/broker/verify_code',
  balance: '/broker/merge_balance',
} as const;

/** Addresses of coins that are lent out for interest, after the host of the finance service. */
export const DEPOSIT_PATHS = {
  coins: '/deposit/coins/',
  positions: '/deposit/positions/',
  interestSums: '/deposit/interest_sums/',
  invest: '/deposit/invest/',
  redeem: '/deposit/redeem/',
  /** Takes interest. */
  collect: '/deposit/collect/',
  records: '/deposit/records/',
  interests: '/deposit/interests/',
} as const;
