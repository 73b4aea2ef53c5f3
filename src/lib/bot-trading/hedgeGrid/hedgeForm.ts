import { SafeDecimal } from '../../common/SafeDecimal';
import type { PairName } from '../../quotation/symbolRecord';
import { GRID_TYPE, type GridStopType } from '../../trade/wireBotSettings';
import { getConditionDirection, type TriggerDirection } from '../grid/createRequest';
import { isSet } from '../isSet';
import { HEDGE_SIDES, type HedgeSide } from './sides';

/** When a grid, or both together, end by themselves. Decimal texts, absent or empty where nothing is set. */
export interface HedgeStops {
  loss_stop?: string;
  loss_stop_type?: GridStopType;
  loss_stop_limit_price?: string;
  /** Seconds. */
  loss_stop_delay?: string;
  profit_stop?: string;
  profit_stop_type?: GridStopType;
  profit_stop_limit_price?: string;
  profit_stop_delay?: string;
}

/** One of the two grids, as it is typed. */
export interface HedgeSideForm extends PairName, HedgeStops {
  top: string;
  bottom: string;
  /** Prices, both ends included. */
  row: string;
  grid_type: GRID_TYPE;
  leverage: string;
  quote_investment: string;
  /** At which it starts, if not at once, and from where the price gets there: settled as that was typed. */
  condition?: string;
  condition_direction?: TriggerDirection;
  /** How far its opening trade may move the price: a fraction. */
  slippageControl?: string;
}

/** A hedge grid as its forms have it. */
export interface HedgeOrderData extends HedgeStops {
  long?: HedgeSideForm;
  short?: HedgeSideForm;
  /** The reserve that both grids share. */
  extra_margin_amount?: string;
  /** A running bot that gets the grid that it lacks. */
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
 * A grid after something was typed. From where the price gets to a trigger is settled with that: the market moves on
 * until the grid is sent, and must not turn it round.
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
  return sides.reduce((sum, side) => sum.add(read(side)), new SafeDecimal(0)).toString();
}

/** What both grids are given, and what they trade with; empty without one. */
export const investedIn = (data: HedgeOrderData) => ({
  totalInvest: sumOf(data, ({ quote_investment }) => new SafeDecimal(quote_investment)),
  totalInvestLeverage: sumOf(data, ({ quote_investment, leverage }) =>
    SafeDecimal.mul(quote_investment, leverage || 1),
  ),
});
