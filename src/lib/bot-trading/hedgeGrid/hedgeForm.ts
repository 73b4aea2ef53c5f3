import { SafeDecimal } from '../../common/SafeDecimal';
import type { PairName } from '../../quotation/symbolRecord';
import { GRID_TYPE, type GridStopType } from '../../trade/wireBotSettings';
import { getConditionDirection, type TriggerDirection } from '../grid/createRequest';
import { isSet } from '../isSet';
import { HEDGE_SIDES, type HedgeSide } from './sides';

/** Stops of one grid, or of both together. Decimal texts, absent or empty where nothing is set. */
export interface HedgeStops {
  loss_stop?: string;
  loss_stop_type?: GridStopType;
  loss_stop_limit_price?: string;
  /** Delay in seconds. */
  loss_stop_delay?: string;
  profit_stop?: string;
  profit_stop_type?: GridStopType;
  profit_stop_limit_price?: string;
  profit_stop_delay?: string;
}

/** Input for one of the two grids. */
export interface HedgeSideForm extends PairName, HedgeStops {
  top: string;
  bottom: string;
  /** Number of prices, with both ends of the range. */
  row: string;
  grid_type: GRID_TYPE;
  leverage: string;
  quote_investment: string;
  /**
   * Price at which the grid starts, if not at once. `condition_direction` tells whether the market must rise or fall to
   * it, settled when the price was typed.
   */
  condition?: string;
  condition_direction?: TriggerDirection;
  /** Distance by which the opening trade may move the price, as a fraction. */
  slippageControl?: string;
}

/** Input in the forms of a hedge grid. */
export interface HedgeOrderData extends HedgeStops {
  long?: HedgeSideForm;
  short?: HedgeSideForm;
  /** Reserve that both grids share. */
  extra_margin_amount?: string;
  /** Id of a running bot that gets the grid that it lacks. */
  qv_order_id?: string;
  copyFrom?: string;
  copyType?: string;
}

const USUAL_LEVERAGE = '3';

export const newSide = ({ base, quote }: PairName, leverage = USUAL_LEVERAGE): HedgeSideForm => ({
  base,
  quote,
  leverage,
  grid_type: GRID_TYPE.arithmetic,
  top: '',
  bottom: '',
  row: '',
  quote_investment: '',
});

/**
 * A grid after a change by the user. The direction to a trigger price is settled when that price is typed: the market
 * moves on until the grid is sent, and must not turn the direction round.
 */
export function changedSide(side: HedgeSideForm, patch: Partial<HedgeSideForm>, currentPrice: string): HedgeSideForm {
  const changed = { ...side, ...patch };
  const isSettled = changed.condition === side.condition && side.condition_direction;
  if (isSettled || patch.condition_direction) return changed;
  const direction = isSet(currentPrice) ? getConditionDirection(changed.condition, currentPrice) : undefined;
  return { ...changed, condition_direction: direction };
}

export const otherSide = (side: HedgeSide): HedgeSide => (side === 'long' ? 'short' : 'long');

export const sidesOf = (data: HedgeOrderData): HedgeSideForm[] => HEDGE_SIDES.flatMap((side) => data[side] ?? []);

function sumOf(data: HedgeOrderData, read: (side: HedgeSideForm) => SafeDecimal): string {
  const sides = sidesOf(data);
  if (sides.length === 0) return '';
  return SafeDecimal.sum(sides.map(read)).toString();
}

/** Investment of both grids together, and that sum with the leverage of each; empty without a grid. */
export const investedIn = (data: HedgeOrderData) => ({
  totalInvest: sumOf(data, ({ quote_investment }) => new SafeDecimal(quote_investment)),
  totalInvestLeverage: sumOf(data, ({ quote_investment, leverage }) =>
    SafeDecimal.mul(quote_investment, leverage || 1),
  ),
});
