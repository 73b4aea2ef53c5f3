import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { GridStopType } from '../../trade/wireBotSettings';
import { isSet } from '../isSet';

interface ProfitStop {
  totalProfit: number;
  /** Investment that the profit is divided by, where the stop is a ratio. */
  invested: number;
  stop: DecimalInput;
  type: string;
}

/** Whether the bot stops once this profit is taken out: its stop-loss counts the profit that is still there. */
export function reachesStopLoss({ totalProfit, invested, stop, type }: ProfitStop, profit: string): boolean {
  const total = SafeDecimal.known(totalProfit);
  if (!total || !isSet(stop)) return false;
  const left = total.sub(profit);
  if (type === GridStopType.profit_amount) return left.lt(stop);
  return type === GridStopType.profit_ratio && isSet(invested) && left.div(invested).lt(stop);
}
