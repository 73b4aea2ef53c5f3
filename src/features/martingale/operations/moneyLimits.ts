import {
  calcMTGDiyMinInvest,
  calculateMartingaleMinInvest,
  leastOrderCost,
} from '@/lib/bot-trading/martingale/minInvest';
import type { MartingaleCoin } from '@/lib/bot-trading/martingale/round';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/**
 * The least that can be added or taken out: twice the smallest order. The bot buys or sells for this money, and the
 * price may move until then.
 */
export const leastChange = (symbol: SymbolRecord, price: DecimalInput): string =>
  leastOrderCost(symbol, price).mul(2).toString();

/**
 * The most that can be taken out of a bot: all beyond the investment that its next round needs. Below 0 when the bot
 * has too little already.
 */
export function mostOut(
  { totalInvest, totalProfit }: { totalInvest: number; totalProfit: number },
  { priceScaleParam: scale, safetyOrders, volumeScale }: MartingaleCoin,
  symbol: SymbolRecord,
  price: DecimalInput,
): SafeDecimal {
  const needed =
    typeof scale === 'number'
      ? calculateMartingaleMinInvest(symbol, safetyOrders, volumeScale, price)
      : calcMTGDiyMinInvest(symbol, scale.data, price);
  return new SafeDecimal(totalInvest).add(totalProfit).sub(needed).toDP(symbol.precision, SafeDecimal.ROUND_DOWN);
}
