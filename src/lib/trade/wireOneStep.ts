/** Orders that change one coin into another in one step, after the host of the wallet service. */
export const ONE_STEP_PATHS = {
  /** Sales and conversions. */
  conversions: '/buycrypto/convert/orders/',
  /** Purchases for US dollars, however they were paid. */
  purchases: '/buycrypto/deposits/',
  purchaseConfig: '/buycrypto/configs/',
} as const;

/** Purchases that a payment from a bank or card pays for, after the second host of the balance service. */
export const PAID_PURCHASE_PATHS = { register: '/fiat/buycrypto', state: '/fiat/buycrypto/order/' } as const;

/** Small balances that are changed into USDT together, after the host of the spot API. */
export const SMALL_BALANCE_PATHS = { convert: '/small_balances/', records: '/swap_records/' } as const;

/** What the exchange keeps of small balances that it changes. */
export const SMALL_BALANCE_FEE = '0.0005';

/** What a way to pay costs, out of the sum. */
export const PURCHASE_FEE = '0.005';

/** An order that would bring less than this part of what its request names fails. */
export const LEAST_PART = '0.99';

export const PaymentMethodChannel = {
  BALANCE: 'BALANCE',
  ACH: 'ACH',
  BALANCE_CARD_CHECKOUT: 'BALANCE-CARD-CHECKOUT',
  BALANCE_ACH_STRIPE: 'BALANCE-ACH-STRIPE',
  WIRE_TRANSFER: 'WIRE_TRANSFER',
} as const;
export type PaymentMethodChannel = (typeof PaymentMethodChannel)[keyof typeof PaymentMethodChannel];

/** How purchases, sales and conversions stand. */
export const TBuyCryptoOrderStatus = { SUCCESS: 'success', FAIL: 'fail', PENDING: 'pending' } as const;
export type TBuyCryptoOrderStatus = (typeof TBuyCryptoOrderStatus)[keyof typeof TBuyCryptoOrderStatus];

/** The history that an order stands in. */
export type ConvertOrderMode = 'convert' | 'sell';

export interface ConvertOrderRequest {
  side: 'buy' | 'sell';
  base_coin: string;
  quote_coin: string;
  /** Of the two amounts one is given, and the other what is expected for it. */
  base_amount: string;
  quote_amount: string;
  mode: ConvertOrderMode;
}

interface WireOneStepOrder {
  order_id: string;
  status: TBuyCryptoOrderStatus;
  /** Empty, or a JSON text that names the cause. */
  fail_reason: string;
  /** The part of what was given that the exchange keeps, such as "0.005". */
  channel_fee: string;
  /** Milliseconds. */
  create_time: number;
  update_time: number;
}

export interface WireConvertOrder extends ConvertOrderRequest, WireOneStepOrder {}

/** A purchase for US dollars. */
export interface WirePurchase extends WireOneStepOrder {
  buy_coin: string;
  /** Empty until it is bought. */
  buy_amount: string;
  fiat_amount: string;
  channel: PaymentMethodChannel;
  /** When the coins may leave the account, in milliseconds. */
  withdrawable_time?: number;
  account_number?: string;
}

/** What the service reads of a purchase that the balance pays for. */
export interface PurchaseRequest {
  buy_coin: string;
  /** What is expected for the dollars. */
  buy_amount: string;
  /** Dollars for one coin. */
  buy_price: string;
  fiat_amount: string;
  fiat_currency: 'USD';
  channel: PaymentMethodChannel;
  channel_fee: string;
}

/** One coin of a conversion of small balances. */
export interface WireSwapRecord {
  timestamp: number;
  source_coin: string;
  source_amount: string;
  target_coin: string;
  target_amount: string;
}

/** The service that compares prices, after its host. */
export const PRICE_COMPARISON_PATH = '/api/open/v1/exchange_quotation';

/** The spreads of markets and how much may be changed at once, on the configuration host. */
export const SWAP_CONFIG_PATH = '/statics/common/trade/swap_config_v3.json';
