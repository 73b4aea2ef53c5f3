/** Payment channels for US dollars, in the services' words. */
export const DOLLAR_CHANNELS = [
  'STRIPE-ACH',
  'CIRCLE-ACH',
  'CHECKOUT-ACH',
  'CIRCLE-CARD',
  'CHECKOUT-CARD',
  'CHECKOUT-MOBILE',
  'FBO',
] as const;
export type DollarChannel = (typeof DOLLAR_CHANNELS)[number];

export const CHANNELS_STATUS = { CLOSE: 'CLOSE', MAINTAIN: 'MAINTAIN', OPEN: 'OPEN' } as const;
export type CHANNELS_STATUS = keyof typeof CHANNELS_STATUS;

/** Paths at the wallet service for US dollars. */
export const DOLLAR_PATHS = {
  channels: '/channel_status/',
  /** Starts the check of a payment against money laundering, before the payment is made. */
  newCheck: '/aml/create_task/',
  check: '/aml/get_task_status/',
  paymentKey: '/stripe/ach/public_key/',
  newPayment: '/stripe/ach/create_payment_intent/',
  payment: '/stripe/ach/get_order_info/',
  cancelPayment: '/stripe/ach/cancel_payment/',
  payments: '/stripe/ach/get_order_list/',
  proof: '/stripe/ach/update_proof/',
  wireBanks: '/fbo/signature/deposit/fbo/banks/',
  wires: '/fbo/signature/deposits/',
  banks: '/fbo/signature/banks/',
  withdraw: '/fbo/signature/withdrawals/',
  withdrawals: '/fiatfacade/withdrawals/',
  /** Company that processes new cards (`type` "CARD") or new bank accounts ("ACH"). */
  newAccountChannel: '/circle/cards/channel/',
  cards: '/circle/cards/',
  /** Key with which card data is encrypted for a processor. */
  cardKey: '/circle/public_key/',
  /** Token that opens the identity vendor's check of a card. */
  cardCheck: '/circle/cards/access_token/',
  cardDeposits: '/circle/cards/deposits/',
  achDeposits: '/circle/ach/deposits/',
  /** Token that opens the vendor's screens, on which the user links a bank account. */
  linkToken: '/plaid/link_token/',
  linkedBanks: '/circle/ach/accounts/',
  /** Reports that an expired link of a bank account was renewed. */
  linkRenewed: '/circle/ach/account/re_authenticated/',
  /** Takes proof that a linked bank account is the user's. */
  linkProof: '/circle/ach/account/further_verification/',
} as const;

/** Reasons for which the check against money laundering rejected a payment. */
export const REJECT_TAGS = [
  'SYSTEM_ERROR',
  'INSUFFICIENT_BALANCE',
  'FREQUENCY_LIMIT_EXCEEDED',
  'SINGLE_AMOUNT_EXCEEDED',
  'ROLLING_QUOTE_AMOUNT_EXCEEDED',
  'CONFIRM_SCORE_HIGH_RISK',
  'ADDRESS_IN_BLACK_LIST',
  'COUNTRY_HIGH_RISK',
  'ACCOUNT_IN_BLACKLIST',
  'ACCOUNT_IN_GRAYLIST',
  'MANUAL_REJECT',
] as const;
export type RejectTag = (typeof REJECT_TAGS)[number];

/** Path at which the test build's stand-in for the payment vendor tells the sandbox exchange how a payment ended. */
export const TEST_PAYMENT_PATH = '/payment-vendor/payments';

/** A payment from a bank account. Times are milliseconds, amounts decimal texts. */
export interface WireBankPayment {
  order_id: string;
  coin: string;
  /** Amount that the bank pays. */
  amount: string;
  fee_amount: string;
  /** Amount that arrives after the fee. */
  transfer_amount: string;
  create_time: number;
  pay_time: number;
  status: 'PENDING' | 'SUCCEED' | 'FAILED';
  channel_tag: string;
  err_desc: string;
  need_proof: boolean;
  proof_img: string;
}

/** A deposit of dollars by wire. */
export interface WireWireDeposit {
  order_id: string;
  create_time: number;
  update_time: number;
  amount: string;
  fee: string;
  status: 'pending' | 'success' | 'paid' | 'failed';
  withdrawable_time: number;
}

/** A withdrawal of dollars to a bank account. */
export interface WireDollarWithdrawal {
  order_id: string;
  create_time: number;
  update_time: number;
  /** Whole amount that left the balance, with the fee. */
  amount: string;
  fee: string;
  status: 'pending' | 'success' | 'failed';
  transfer_type: 'ach' | 'wire';
  /** Code of the reason, in some cases with an explanation after a colon. */
  approval_reason: string;
}

/** A deposit of dollars by card, or from a bank account through the card service. */
export interface WireCardDeposit {
  id: string;
  create_time: number;
  update_time: number;
  withdrawable_time?: number;
  /** "PENDING" or "SUCCESS", for ACH also "EARLY_CREDIT" or "DEDUCTED". Any other status is a failure. */
  status: string;
  fail_reason?: string;
  fail_detail?: string;
  payment_info: { account_no?: string; amount: string; fee_amount?: string; currency: string };
}
