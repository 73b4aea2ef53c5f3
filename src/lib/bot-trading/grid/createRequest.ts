import { priceText } from '@/lib/common/figures';
import type { MessageKey } from '@/locales/en';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import {
  type BotOrderCloseModel,
  type GRID_TYPE,
  GridFuturesTrend,
  type GridStopType,
} from '../../trade/wireBotSettings';
import type { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { isSet } from '../isSet';

/** Settings of a grid as its form has them: decimal texts, which are empty or absent where nothing is set. */
export interface GridSettings {
  botType: ExchangeOrderType;
  symbol: SymbolRecord;
  top: string;
  bottom: string;
  /** Number of prices, with both ends of the range. */
  count: string;
  gridType: GRID_TYPE;
  trend: GridFuturesTrend;
  /** Coin in which investment and profit are counted. */
  earnCoin: string;
  earnCoinDisplay: string;
  /** Latest price in plain digits, as `SafeDecimal` writes a ticker's number; empty until it is known. */
  currentPrice: string;
  /** Price at which the grid starts, if not at once. */
  triggerPrice?: string;
  /** Whether the price must rise or fall to the trigger price, settled when the user typed that price. */
  triggerDirection?: TriggerDirection;
  takeProfitPrice?: string;
  takeProfitLimitPrice?: string;
  /** Delay in seconds. */
  takeProfitDelay?: string;
  tpStopType?: GridStopType;
  stopLostPrice?: string;
  stopLostLimitPrice?: string;
  stopLostHighPrice?: string;
  stopLostLimitHighPrice?: string;
  stopLostDelay?: string;
  slStopType?: GridStopType;
  closeSellModelProfitStop?: BotOrderCloseModel;
  closeSellModelLossStop?: BotOrderCloseModel;
  /** Distance by which the opening trade may move the price, as a fraction. */
  openPriceLimit?: string;
  /**
   * True for a grid that takes both coins as they are. Its form asks for the amount of one order instead of an
   * investment.
   */
  useAllCoins: boolean;
  /** The settings from here on are for a range that follows a rising price. */
  movingIndicatorType?: string;
  movingIndicatorInterval?: string;
  movingIndicatorParam?: string;
  movingTrailingUpParam?: string;
}

/** Request for a new grid, as the order service takes it. */
export interface GridProRequestParams {
  base: string;
  quote: string;
  type: ExchangeOrderType;
  top: string;
  bottom: string;
  row: number;
  grid_type: GRID_TYPE;
  earn_coin: string;
  trend: GridFuturesTrend;
  base_total_investment: string;
  quote_total_investment: string;
  per_volume?: string;
  loss_stop?: string;
  loss_stop_limit_price?: string;
  loss_stop_high?: string;
  loss_stop_limit_high_price?: string;
  loss_stop_type?: GridStopType;
  loss_stop_delay?: string;
  profit_stop?: string;
  profit_stop_limit_price?: string;
  profit_stop_type?: GridStopType;
  profit_stop_delay?: string;
  condition?: string;
  condition_direction?: string;
  open_position_buy_limit?: string;
  open_position_sell_limit?: string;
  open_price: string;
  leverage: string;
  close_sell_model_profit_stop?: BotOrderCloseModel;
  close_sell_model_loss_stop?: BotOrderCloseModel;
  extra_margin: string;
  moving_indicator_type?: string;
  moving_indicator_interval?: string;
  moving_indicator_param?: string;
  moving_trailing_up_param?: string;
}

/** Price at which a grid starts. */
export const startPrice = ({ triggerPrice, currentPrice }: Pick<GridSettings, 'triggerPrice' | 'currentPrice'>) =>
  triggerPrice && isSet(triggerPrice) ? triggerPrice : currentPrice;

/** Whether the price has to rise ("1") or fall ("-1") to a trigger. */
export type TriggerDirection = '1' | '-1';

/** Direction of a trigger from `price`; undefined without a trigger. */
export const getConditionDirection = (
  triggerPrice: DecimalInput,
  price: DecimalInput,
): TriggerDirection | undefined => {
  if (!isSet(triggerPrice)) return undefined;
  return new SafeDecimal(triggerPrice).gte(price) ? '1' : '-1';
};

/**
 * Direction of a trigger for an order that is about to go out. Without a price it would be a guess, so that is an
 * error.
 */
export function getConditionDirectionWithFormatterError(
  triggerPrice: DecimalInput,
  price: DecimalInput,
  $st: TextLookup,
): TriggerDirection | undefined {
  if (isSet(triggerPrice) && !isSet(price)) throw $st('trade_query_ticker_error');
  return getConditionDirection(triggerPrice, price);
}

interface TypedTrigger {
  symbol: Pick<SymbolRecord, 'baseDisplay' | 'quote'>;
  triggerPrice?: string;
  triggerDirection?: string;
  currentPrice: string;
}

const PASSED = { rising: 'trigger_passed_rising', falling: 'trigger_passed_falling' } as const;

/**
 * Error text once the price has passed a trigger since the user typed it: the bot would wait until the price comes
 * back, which the user didn't ask for.
 */
export function passedTriggerError(
  trigger: TypedTrigger,
  $st: TextLookup,
  texts: Readonly<Record<keyof typeof PASSED, MessageKey>> = PASSED,
): string | undefined {
  const { symbol, triggerPrice, triggerDirection, currentPrice } = trigger;
  if (!triggerDirection || !isSet(triggerPrice) || !isSet(currentPrice)) return undefined;
  if (getConditionDirection(triggerPrice, currentPrice) === triggerDirection) return undefined;
  const values = {
    base: symbol.baseDisplay,
    price: priceText(triggerPrice, { exact: true }),
    quote: symbol.quote,
  };
  return $st(triggerDirection === '1' ? texts.rising : texts.falling, values);
}

/** Worst prices for the opening trade of a grid. A grid that takes the coins as they are has no such trade. */
export function GridCheckOpenPositionPriceLimit(
  grid: Pick<GridSettings, 'triggerPrice' | 'currentPrice' | 'useAllCoins' | 'trend' | 'symbol'>,
  slippage: string | undefined,
): [buyLimit?: string, sellLimit?: string] {
  const price = startPrice(grid);
  if (!isSet(slippage) || !isSet(price) || grid.useAllCoins) return [];
  const limit = (share: SafeDecimal) =>
    NumberCommonUtils.formatterDecimalToStr(share.mul(price), grid.symbol.precision);
  const one = new SafeDecimal(1);
  return grid.trend === GridFuturesTrend.long ? [limit(one.add(slippage))] : [undefined, limit(one.sub(slippage))];
}

/**
 * A typed number as a request has it. A field that was left at "65000." still holds its point, and a 0 means that
 * nothing is set.
 */
export const sentNumber = <T extends string | undefined>(typed: T): T | string =>
  typed && (isSet(typed) ? new SafeDecimal(typed).toString() : '');

export function convertToGridProRequestParams(params: GridSettings & { invest: string }): GridProRequestParams {
  const { symbol, earnCoin, currentPrice } = params;
  const invest = sentNumber(params.invest);
  const triggerPrice = sentNumber(params.triggerPrice);
  const [buyLimit, sellLimit] = GridCheckOpenPositionPriceLimit(params, params.openPriceLimit);
  return {
    base: symbol.base,
    quote: symbol.quote,
    type: params.botType,
    top: sentNumber(params.top),
    bottom: sentNumber(params.bottom),
    row: new SafeDecimal(params.count).toNumber(),
    grid_type: params.gridType,
    earn_coin: earnCoin,
    trend: params.trend,
    base_total_investment: earnCoin === symbol.base ? invest : '0',
    quote_total_investment: earnCoin === symbol.quote ? invest : '0',
    loss_stop: sentNumber(params.stopLostPrice),
    loss_stop_limit_price: params.stopLostLimitPrice,
    loss_stop_high: sentNumber(params.stopLostHighPrice),
    loss_stop_limit_high_price: params.stopLostLimitHighPrice,
    loss_stop_type: params.slStopType,
    profit_stop: sentNumber(params.takeProfitPrice),
    profit_stop_limit_price: params.takeProfitLimitPrice,
    profit_stop_type: params.tpStopType,
    condition: triggerPrice,
    condition_direction: getConditionDirection(triggerPrice, currentPrice),
    open_position_buy_limit: buyLimit,
    open_position_sell_limit: sellLimit,
    open_price: currentPrice,
    leverage: '1',
    close_sell_model_profit_stop: params.closeSellModelProfitStop,
    close_sell_model_loss_stop: params.closeSellModelLossStop,
    extra_margin: '',
  };
}
