import {
  calcMTGDiyMinInvest,
  calculateMartingaleMinInvest,
  leastOrderCost,
} from '@/lib/bot-trading/martingale/minInvest';
import type { MartingaleCoin } from '@/lib/bot-trading/martingale/round';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** The least that can be put in or taken out: it is bought or sold, and that at a price that moves. */
export const leastChange = (symbol: SymbolRecord, price: DecimalInput): string =>
  leastOrderCost(symbol, price).mul(2).toString();

/** What a bot can do without: all beyond the investment that its next round needs. Below 0 it has too little already. */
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
