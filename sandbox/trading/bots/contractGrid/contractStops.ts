import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GridFuturesTrend, GridStopType } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../../service';
import { BAD_AMOUNT } from '../Bot';
import type { StopOrder } from '../StopWatch';
import type { Stop } from '../spotGrid/spotPlan';

export type StopReason = typeof OrderClosedReason.profitStop | typeof OrderClosedReason.lossStop;

/** Figures of a bot that decide whether a stop by profit is reached. */
export interface Judged {
  /** Profit in the quote coin. */
  profit(): SafeDecimal;
  /** Investment that a profit ratio refers to. */
  invested(): SafeDecimal;
}

interface Stopped {
  readonly trend: GridFuturesTrend;
  readonly profitStop?: Stop;
  readonly lossStop?: Stop;
}

export interface ContractStop extends Omit<StopOrder, 'act'> {
  readonly reason: StopReason;
}

const { profitStop: PROFIT, lossStop: LOSS } = OrderClosedReason;

/**
 * Prices at which a grid ends by itself. For a stop by profit, the price changes with the amount that the grid holds.
 */
export function stopPrices(
  { trend, profitStop, lossStop }: Stopped,
  judged: Judged,
  amount: SafeDecimal,
  price: SafeDecimal,
): ContractStop[] {
  const isShort = trend === GridFuturesTrend.short;
  const hasTrend = trend !== GridFuturesTrend.no_trend;
  const stops: ContractStop[] = [];
  const add = (reason: StopReason, stop: Stop, at: SafeDecimal | undefined, upwards: boolean) => {
    if (at?.gt(0)) stops.push({ reason, price: at, upwards, delay: stop.delay });
  };
  if (profitStop && isPrice(profitStop)) {
    // Without a trend, the take-profit price may lie on either side of the current price.
    add(PROFIT, profitStop, profitStop.value, hasTrend ? !isShort : profitStop.value.gte(price));
  } else if (profitStop) {
    const { at, upwards } = priceOfProfit(profitStop, judged, amount, price, true);
    add(PROFIT, profitStop, at, upwards);
  }
  if (lossStop && isPrice(lossStop)) {
    add(LOSS, lossStop, lossStop.value, isShort);
    add(LOSS, lossStop, lossStop.high, true);
  } else if (lossStop) {
    const { at, upwards } = priceOfProfit(lossStop, judged, amount, price, false);
    add(LOSS, lossStop, at, upwards);
  }
  return stops;
}

const wantedOf = ({ type, value }: Stop, judged: Judged): SafeDecimal =>
  type === GridStopType.profit_ratio ? value.mul(judged.invested()) : value;

/** Refuses stops by profit that are already reached, as they would end the bot at once. */
export function refuseReached({ profitStop, lossStop }: Omit<Stopped, 'trend'>, judged: Judged): void {
  const profit = judged.profit();
  if (profitStop && !isPrice(profitStop) && wantedOf(profitStop, judged).lte(profit)) {
    throw new Refusal(BAD_AMOUNT, 'The bot has made this profit already');
  }
  if (lossStop && !isPrice(lossStop) && wantedOf(lossStop, judged).gte(profit)) {
    throw new Refusal(BAD_AMOUNT, 'The profit of the bot is below this stop-loss already');
  }
}

const isPrice = ({ type }: Stop): boolean => type === GridStopType.price || type === GridStopType.price_limit;

/** Price at which the grid's position reaches the profit of a stop. */
function priceOfProfit(stop: Stop, judged: Judged, amount: SafeDecimal, price: SafeDecimal, isGain: boolean) {
  const missing = wantedOf(stop, judged).sub(judged.profit());
  if (isGain ? missing.lte(0) : missing.gte(0)) return { at: price, upwards: true };
  if (amount.isZero()) return { at: undefined, upwards: true };
  return { at: price.add(missing.div(amount)), upwards: amount.gt(0) === isGain };
}
