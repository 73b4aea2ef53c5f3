import type { DecimalInput } from '@/lib/common/SafeDecimal';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { ExchangeOrderSide, ExchangeOrderType } from '../wireOrderTypes';

interface PairParam extends PairName {
  type: ExchangeOrderType;
}

export interface CustomParam extends PairParam {
  side: ExchangeOrderSide;
  price: DecimalInput;
  amount: DecimalInput;
}

/** A market order. A buy names the amount of the quote coin that it spends, a sale the amount of the base coin. */
export interface MarketParam extends PairParam {
  side: ExchangeOrderSide;
  amount?: DecimalInput;
  spending?: DecimalInput;
}

export interface StopLimitParam {
  stop: DecimalInput;
  limit: DecimalInput;
  customParam: CustomParam;
}

export interface TrailingStopLimitParam extends PairParam {
  /** Price of the buy before the sale; "0" sells coins that the user has already. */
  buy: DecimalInput;
  trigger: DecimalInput;
  amount: DecimalInput;
  tickerPrice: DecimalInput;
  trailing_percentage: DecimalInput;
  loss_stop?: DecimalInput;
}

export interface GridParam extends PairParam {
  high: DecimalInput;
  low: DecimalInput;
  amount: DecimalInput;
  number: DecimalInput;
  stop?: DecimalInput;
}

/** The spot order or bot to create. */
export interface OrderParams {
  customParam?: CustomParam;
  marketParam?: MarketParam;
  /** Record of a bot, sent as its form has made it. */
  bot?: object;
}

export interface CreateOrderRequest extends OrderParams {
  /** Type of the bot, needed where its record names none. */
  orderType?: ExchangeOrderType;
  note?: string;
  copyType?: string;
  copyFrom?: string;
  /** Whether the user has agreed to a market under maintenance. */
  ignore_state?: boolean;
  symbolInfo?: SymbolRecord;
}

export const orderTypeOf = ({ orderType, bot }: CreateOrderRequest): ExchangeOrderType | undefined =>
  orderType ?? (bot as Partial<PairParam> | undefined)?.type;
