import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import { Refusal } from '../../../service';
import type { Market } from '../../markets';
import { refuseMaintenance, refuseTooLittle } from '../newBot';
import { type Body, decimal, inSteps, oneOf } from '../request';
import { type GridRange, isTooNarrow, ladder, leastInvestment } from './ladder';
import { readSpotPlan, type SpotPlan } from './spotPlan';

export interface GridPlan extends SpotPlan {
  range: GridRange;
  /**
   * Amount per order, in amount steps. Undefined where the grid works it out from its coins: the user hasn't chosen an
   * amount, or has added coins since.
   */
  volume?: number;
  /** Whether the bot runs on trial money from the exchange. */
  readonly isTrial: boolean;
}

export const MOST_ROWS = 1000;

/** Reads the settings of a new bot; refuses those that don't fit, and tells what is wrong. */
export function readGridPlan(market: Market, price: number, body: Body): GridPlan {
  const range = readRange(market, body);
  const plan = {
    ...readSpotPlan(market, price, body),
    range,
    volume: readVolume(market, body),
    isTrial: body.is_trial_fund === true,
  };
  if (decimal(body, 'moving_trailing_up_param').gt(0)) throw new Refusal(-1, 'Grids that move up are not offered yet');
  const start = plan.condition?.price ?? price;
  checkInvestment(market, range, start, market.tick.mul(start).mul(plan.base).add(plan.quote));
  refuseMaintenance(market, body);
  return plan;
}

/** Reads the amount per order, in amount steps; undefined where the request names none. */
export function readVolume(market: Market, body: Body): number | undefined {
  return decimal(body, 'per_volume').divToInt(market.lot).toNumber() || undefined;
}

/** Refuses a grid whose coins are worth too little at this price. */
export function checkInvestment(market: Market, range: GridRange, price: number, worth: SafeDecimal): void {
  const least = leastInvestment(market, ladder(range), price);
  if (worth.gte(least)) return;
  refuseTooLittle(`${least.toFixed(market.priceDecimals, SafeDecimal.ROUND_UP)} ${market.quote.code}`);
}

export function readRange(market: Market, body: Body): GridRange {
  const range = {
    top: inSteps(market, body, 'top') ?? 0,
    bottom: inSteps(market, body, 'bottom') ?? 0,
    row: Number(body.row),
    type: oneOf(GRID_TYPE, body.grid_type, GRID_TYPE.arithmetic),
  };
  const problem = rangeProblem(range);
  if (problem) throw new Refusal(-1, problem);
  return range;
}

/** Problem of a price range, as a message key of the app; undefined for a range without problems. */
export function rangeProblem(range: GridRange): string | undefined {
  const { top, bottom, row } = range;
  if (!(bottom > 0 && top > bottom)) return 'gird_price_range_error';
  if (!Number.isInteger(row) || row < 2 || row > MOST_ROWS) return 'grid_row_wrong';
  return isTooNarrow(ladder(range)) ? 'grid_error_profit_per_grid_is_zero' : undefined;
}
