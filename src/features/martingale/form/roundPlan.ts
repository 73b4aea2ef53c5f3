import { typedConditionText } from '@/features/bots';
import { startPrice } from '@/lib/bot-trading/grid/createRequest';
import { isSet } from '@/lib/bot-trading/isSet';
import { roundOrders } from '@/lib/bot-trading/martingale/ladder';
import {
  isTracking,
  type MartingaleSignal,
  type MartingaleUserParams,
  roundScale,
} from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import { fromTo, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';

/** The lower and upper price between which a bot buys; nothing when it buys at any price. */
export function rangeText({
  stopPrice,
  downStopPrice,
}: Pick<MartingaleUserParams, 'stopPrice' | 'downStopPrice'>): string | undefined {
  if (!stopPrice && !downStopPrice) return undefined;
  const upper = isSet(stopPrice) ? priceText(stopPrice, { exact: true }) : '∞';
  return fromTo(isSet(downStopPrice) ? priceText(downStopPrice, { exact: true }) : 0, upper);
}

/** Whether a bot can buy neither now nor at the price that starts it. */
function isOutside(params: MartingaleUserParams): boolean {
  const { currentPrice, stopPrice, downStopPrice } = params;
  return [currentPrice, startPrice(params)].every((price) => {
    if (!isSet(price)) return false;
    const now = new SafeDecimal(price);
    return (isSet(stopPrice) && now.gt(stopPrice ?? 0)) || (isSet(downStopPrice) && now.lt(downStopPrice ?? 0));
  });
}

/** How many buys follow the first one of a round, and how far the last is below it: "12.4%". */
function roundReach(params: MartingaleUserParams): { count: number; fall: string } | undefined {
  const price = startPrice(params);
  if (!isSet(price)) return undefined;
  const orders = roundOrders(roundScale(params), { symbol: params.symbol, price, invest: 0, fee: 0 });
  const [first, last] = [orders[0], orders.at(-1)];
  if (!first || !last) return undefined;
  const fall = new SafeDecimal(1).sub(last.price.div(first.price)).mul(100).toDP(2);
  return { count: orders.length - 1, fall: `${fall}%` };
}

const lossOf = (percent: string): string => `${new SafeDecimal(percent).abs()}%`;

/**
 * Tells how a bot that follows the price buys below its first order; false for a ladder in which no order waits for a
 * rise.
 */
function trailingBuys(params: MartingaleUserParams, $st: TextLookup): string | false {
  const { priceScaleParams: step, price_scale_trailing_percentage: rise } = params;
  if (typeof step === 'string') return $st('martingale_plan_trailing_buys', { rise: `${rise}%` });
  return step.some(({ tp }) => isSet(tp)) && $st('martingale_plan_ladder_rises');
}

/** Tells what a bot waits for before each round; false when rounds begin at once. */
function waitFor({ type, param, name }: MartingaleSignal, $st: TextLookup): string | false {
  if (type === 'immediately') return false;
  if (type !== 'time_lapse' || typeof param === 'string') return $st('martingale_plan_signal', { signal: name });
  return $st('martingale_plan_delay', { seconds: Number(param.time) });
}

/** Tells in words what the bot will do; empty while a setting is missing or out of its range. */
export function roundPlan(params: MartingaleUserParams, $st: TextLookup): string[] {
  const waitsFor = typedConditionText(params, $st);
  const { signal, takeProfitRatio, take_profit_trailing_percentage: trailing, symbol } = params;
  const isWrong =
    params.isPriceScaleError ||
    params.isPriceScaleTrailingError ||
    params.isTakeProfitError ||
    params.isTakeProfitTrailingError ||
    params.safetyOrderError;
  const isMissing = params.emptyErrors.some((key) => key !== 'trading_total_investment');
  const reach = isWrong || isMissing ? undefined : roundReach(params);
  if (!reach) return [];
  const range = rangeText(params);
  const profit = `${takeProfitRatio}%`;
  const lines = [
    waitsFor && `${waitsFor}.`,
    signal && waitFor(signal, $st),
    reach.count > 0 ? $st('martingale_plan_buys', reach) : $st('martingale_plan_one_buy'),
    isTracking(params) && trailingBuys(params, $st),
    isTracking(params) && isSet(trailing)
      ? $st('martingale_plan_trailing_sale', { profit, trailing: `${trailing}%` })
      : $st('martingale_plan_sale', { profit }),
    range && $st('martingale_plan_range', { range, quote: symbol.quote }),
    isOutside(params) && $st('grid_preview_outside'),
    params.stop_loss_percentage && $st('martingale_plan_stop', { loss: lossOf(params.stop_loss_percentage) }),
    params.unrealized_stop_loss_percentage &&
      $st('martingale_plan_unrealized_stop', { loss: lossOf(params.unrealized_stop_loss_percentage) }),
    $st('martingale_plan_limit'),
  ];
  return lines.filter((line) => typeof line === 'string');
}
