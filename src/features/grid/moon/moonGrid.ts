import type { MoonStrategy } from '@/lib/bot-trading/grid/strategies';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import type { GridFields } from '../form/useGridParams';

/** Most prices of a grid that is made for years. */
export const MOST_PRICES = 1000;
const PARTS = 1000;

/** The strategy's grid as it trades a coin, or thousandths of it. */
export function moonGrid(
  { top, bottom, count, grid_type }: MoonStrategy,
  precision: number,
  isPart: boolean,
): Pick<GridFields, 'top' | 'bottom' | 'count'> & { gridType: GRID_TYPE } {
  const price = (value: string) =>
    isPart ? NumberCommonUtils.formatterDecimalToStr(new SafeDecimal(value).div(PARTS), precision) : value;
  return { top: price(top), bottom: price(bottom), count, gridType: grid_type ?? GRID_TYPE.arithmetic };
}

/**
 * Whether an investment trades thousandths of the coin. For small ones, orders of the coin itself would be too large
 * for so many prices.
 */
export const tradesParts = ({ use_mcoin_limit: limit }: MoonStrategy, invest: string): boolean =>
  limit === undefined || new SafeDecimal(invest).lt(limit);
