/** Paths for orders that convert one coin into another in one step, at the wallet service. */
export const ONE_STEP_PATHS = {
  /** Sales and conversions of coins. */
  conversions: '/buycrypto/convert/orders/',
  /** Purchases for US dollars, whatever the way of payment. */
  purchases: '/buycrypto/deposits/',
  purchaseConfig: '/buycrypto/configs/',
} as const;

/** Paths for purchases that a payment from a bank or card pays for, at the second host of the balance service. */
export const PAID_PURCHASE_PATHS = { register: '/fiat/buycrypto', state: '/fiat/buycrypto/order/' } as const;

/** Paths for converting small balances into USDT together, at the host of the spot API. */
export const SMALL_BALANCE_PATHS = { convert: '/small_balances/', records: '/swap_records/' } as const;

/** Fee for converting small balances, as a fraction. */
export const SMALL_BALANCE_FEE = '0.0005';

/** Fee for a payment, as a fraction that is taken out of the amount. */
export const PURCHASE_FEE = '0.005';

/** An order fails when it would bring less than this part of the amount in its request. */
export const LEAST_PART = '0.99';

export const PaymentMethodChannel = {
  BALANCE: 'BALANCE',
  ACH: 'ACH',
  BALANCE_CARD_CHECKOUT: 'BALANCE-CARD-CHECKOUT',
  BALANCE_ACH_STRIPE: 'BALANCE-ACH-STRIPE',
  WIRE_TRANSFER: 'WIRE_TRANSFER',
} as const;
export type PaymentMethodChannel = (typeof PaymentMethodChannel)[keyof typeof PaymentMethodChannel];

/** States of purchases, sales and conversions. */
export const TBuyCryptoOrderStatus = { SUCCESS: 'success', FAIL: 'fail', PENDING: 'pending' } as const;
export type TBuyCryptoOrderStatus = (typeof TBuyCryptoOrderStatus)[keyof typeof TBuyCryptoOrderStatus];

/** The history in which an order is listed. */
export type ConvertOrderMode = 'convert' | 'sell';

export interface ConvertOrderRequest {
  side: 'buy' | 'sell';
  base_coin: string;
  quote_coin: string;
  /** Amount of the base coin. One of the two amounts is what the user gives, the other what they expect for it. */
  base_amount: string;
  quote_amount: string;
  mode: ConvertOrderMode;
}

interface WireOneStepOrder {
  order_id: string;
  status: TBuyCryptoOrderStatus;
  /** Empty, or JSON that names the reason of a failure. */
  fail_reason: string;
  /** Time of the order in milliseconds. */
  create_time: number;
  update_time: number;
}

export interface WireConvertOrder extends ConvertOrderRequest, WireOneStepOrder {}

/** A purchase for US dollars. */
export interface WirePurchase extends WireOneStepOrder {
  buy_coin: string;
  /** Amount of the coin; empty until it is bought. */
  buy_amount: string;
  fiat_amount: string;
  channel: PaymentMethodChannel;
  /** Time from which the coins can be withdrawn, in milliseconds. */
  withdrawable_time?: number;
  account_number?: string;
}

/** Request for a purchase that is paid from the balance. */
export interface PurchaseRequest {
  buy_coin: string;
  /** Amount of the coin that the user expects for the dollars. */
  buy_amount: string;
  /** Price of one coin in dollars. */
  buy_price: number;
  fiat_amount: string;
  fiat_currency: 'USD';
  channel: PaymentMethodChannel;
  channel_fee: string;
}

/** One coin that was converted together with other small balances. */
export interface WireSwapRecord {
  timestamp: number;
  source_coin: string;
  source_amount: string;
  target_coin: string;
  target_amount: string;
}

/** Path at the service that compares prices of exchanges. */
export const PRICE_COMPARISON_PATH = '/api/open/v1/exchange_quotation';

/** Path at the configuration host, for spreads of markets and limits of conversions. */
export const SWAP_CONFIG_PATH = '/statics/common/trade/swap_config_v3.json';
