import { SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { CreateOrderRequest } from '../../trade/api/orderRequest';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import type { WireHedgeTradeInfo } from '../../trade/wireFuturesGrid';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { balanceError } from '../balanceError';
import { checkExtraMargin, checkLeverage } from '../futuresGrid/marginChecks';
import { checkCommonParamsByLocal } from '../grid/createCheck';
import { GridCheckOpenPositionPriceLimit, getConditionDirection, sentNumber } from '../grid/createRequest';
import { checkProfitStopsOfNewBot } from '../grid/stopChecks';
import { thrownText } from '../thrownText';
import { type HedgeOrderData, type HedgeSideForm, type HedgeStops, investedIn, otherSide } from './hedgeForm';
import { checkedSide, investError, investRangeOf, type SideTerms } from './hedgeSide';
import { HEDGE_SIDES, type HedgeSide, SIDE_NAMES } from './sides';

export interface CheckedHedge extends SideTerms {
  data: HedgeOrderData;
  /** Balance that is free to be invested, in the quote coin; absent until it is known. */
  available?: string;
  /** The exchange's answer about the grids. Without it, only the input is checked. */
  tradeInfo?: WireHedgeTradeInfo;
}

/** Text of the first error in one of the grids. */
function sideError(side: HedgeSideForm, trend: HedgeSide, checked: CheckedHedge, $st: TextLookup): string | undefined {
  const { data, tradeInfo, symbol } = checked;
  const error = thrownText(() => {
    checkCommonParamsByLocal(checkedSide(side, trend, checked), $st);
    checkLeverage(side.leverage, $st);
  });
  if (error) return error;
  const range = investRangeOf(tradeInfo?.[trend], data[otherSide(trend)], symbol);
  return investError(side.quote_investment, range, symbol, $st);
}

const stopsOf = (data: HedgeOrderData) => ({
  takeProfit: data.profit_stop,
  tpStopType: data.profit_stop_type,
  stopLoss: data.loss_stop,
  slStopType: data.loss_stop_type,
});

/** Text of the first error in a hedge grid; after all others, that the balance is too low for it. */
export function hedgeMistake(checked: CheckedHedge, $st: TextLookup): string | undefined {
  const { data, available } = checked;
  const trends = HEDGE_SIDES.filter((trend) => data[trend]);
  if (trends.length === 0) return $st('trade_params_not_fill_enough');
  for (const trend of trends) {
    const side = data[trend];
    const text = side && sideError(side, trend, checked, $st);
    // With both grids on the screen, the user has to know which one is meant.
    if (text) return trends.length > 1 ? `${$st(SIDE_NAMES[trend])}: ${text}` : text;
  }
  const text = thrownText(() => {
    checkExtraMargin(data.extra_margin_amount, $st);
    // Only the exchange knows the profit or loss of a running bot by now.
    if (!data.qv_order_id) checkProfitStopsOfNewBot(stopsOf(data), $st);
  });
  if (text) return text;
  const sum = new SafeDecimal(investedIn(data).totalInvest).add(data.extra_margin_amount);
  if (available === undefined || sum.lte(available)) return undefined;
  const least = SafeDecimal.sum(trends.map((trend) => checked.tradeInfo?.[trend]?.min_investment));
  return balanceError(available, least, $st);
}

const seconds = (delay: string | undefined): number | undefined => (delay ? Number(delay) : undefined);

const sentStops = (stops: HedgeStops) => ({
  loss_stop: sentNumber(stops.loss_stop),
  loss_stop_type: stops.loss_stop_type,
  loss_stop_limit_price: stops.loss_stop_limit_price,
  loss_stop_delay: seconds(stops.loss_stop_delay),
  profit_stop: sentNumber(stops.profit_stop),
  profit_stop_type: stops.profit_stop_type,
  profit_stop_limit_price: stops.profit_stop_limit_price,
  profit_stop_delay: seconds(stops.profit_stop_delay),
});

function sentSide(side: HedgeSideForm, trend: HedgeSide, symbol: SymbolRecord, currentPrice: string) {
  const condition = sentNumber(side.condition);
  const [buyLimit, sellLimit] = GridCheckOpenPositionPriceLimit(
    { triggerPrice: condition, currentPrice, useAllCoins: false, trend, symbol },
    side.slippageControl,
  );
  return {
    base: side.base,
    quote: side.quote,
    top: sentNumber(side.top),
    bottom: sentNumber(side.bottom),
    row: Number(side.row),
    grid_type: side.grid_type,
    leverage: sentNumber(side.leverage),
    quote_investment: sentNumber(side.quote_investment),
    condition,
    condition_direction: side.condition_direction ?? getConditionDirection(condition, currentPrice),
    open_price: currentPrice,
    open_position_buy_limit: buyLimit,
    open_position_sell_limit: sellLimit,
    ...sentStops(side),
  };
}

/** Request for `createOrder`, made of the forms of a hedge grid. */
export function hedgeRequest(data: HedgeOrderData, symbol: SymbolRecord, currentPrice: string): CreateOrderRequest {
  const { long, short, copyFrom, copyType, qv_order_id } = data;
  const bot = {
    qv_order_id,
    extra_margin: sentNumber(data.extra_margin_amount) || '0',
    long: long && sentSide(long, 'long', symbol, currentPrice),
    short: short && sentSide(short, 'short', symbol, currentPrice),
    ...sentStops(data),
  };
  return { orderType: ExchangeOrderType.gridV4FuturesHedgeGrid, copyFrom, copyType, symbolInfo: symbol, bot };
}
