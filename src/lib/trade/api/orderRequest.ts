import type { DecimalInput } from '@/lib/common/SafeDecimal';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { CmFsaRequest, FsaRequest } from '../wireArbitrage';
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

/** A bot as its form has made it, under the name of its kind. */
interface BotParams {
  stopLimitParam?: StopLimitParam;
  trailingStopLimitParam?: TrailingStopLimitParam;
  gridParam?: GridParam;
  gridProParam?: object;
  igParam?: object;
  twapParam?: object;
  enhancedAipParam?: object;
  martingale?: object;
  smartRebalance?: object;
  smartTradeParams?: object;
  STProParams?: object;
  fsaParam?: FsaRequest | CmFsaRequest;
}

const BOT_PARAMS = Object.keys({
  stopLimitParam: true,
  trailingStopLimitParam: true,
  gridParam: true,
  gridProParam: true,
  igParam: true,
  twapParam: true,
  enhancedAipParam: true,
  martingale: true,
  smartRebalance: true,
  smartTradeParams: true,
  STProParams: true,
  fsaParam: true,
} satisfies Record<keyof BotParams, true>) as (keyof BotParams)[];

/** What a form has made. A request has one of these. */
export interface OrderParams extends BotParams {
  customParam?: CustomParam;
  marketParam?: MarketParam;
}

/** The bot of a request, whatever else a form has put there. */
export function botParamOf(params: OrderParams): object | undefined {
  const name = BOT_PARAMS.find((each) => params[each]);
  return name && params[name];
}

export interface CreateOrderRequest extends OrderParams {
  /** Needed where the form's record names no type. */
  orderType?: ExchangeOrderType;
  note?: string;
  copyType?: string;
  copyFrom?: string;
  /** The user has agreed to a market under maintenance. */
  ignore_state?: boolean;
  symbolInfo?: SymbolRecord;
}
