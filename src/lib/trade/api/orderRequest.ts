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

/** A buy names what it spends of the quote coin, a sell what it sells of the base coin. */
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
  /** "0" sells coins that the user has already. */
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

/** What is to be created: an order on the spot market, or a bot. */
export interface OrderParams {
  customParam?: CustomParam;
  marketParam?: MarketParam;
  /** The record of a bot, as its form has made it: it goes out like that. */
  bot?: object;
}

export interface CreateOrderRequest extends OrderParams {
  /** Needed where the record names no type. */
  orderType?: ExchangeOrderType;
  note?: string;
  copyType?: string;
  copyFrom?: string;
  /** The user has agreed to a market under maintenance. */
  ignore_state?: boolean;
  symbolInfo?: SymbolRecord;
}

export const orderTypeOf = ({ orderType, bot }: CreateOrderRequest): ExchangeOrderType | undefined =>
  orderType ?? (bot as Partial<PairParam> | undefined)?.type;
