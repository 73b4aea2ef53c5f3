import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { GridStopType } from '../../trade/wireBotSettings';
import { isSet } from '../isSet';

interface ProfitStop {
  totalProfit: number;
  /** What the profit is divided by where the stop is a ratio. */
  invested: number;
  stop: DecimalInput;
  type: string;
}

/** Whether a bot stops once this profit has left: its stop-loss counts what is still there. */
export function reachesStopLoss({ totalProfit, invested, stop, type }: ProfitStop, profit: string): boolean {
  const total = SafeDecimal.known(totalProfit);
  if (!total || !isSet(stop)) return false;
  const left = total.sub(profit);
  if (type === GridStopType.profit_amount) return left.lt(stop);
  return type === GridStopType.profit_ratio && isSet(invested) && left.div(invested).lt(stop);
}
