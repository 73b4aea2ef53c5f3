import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GRID_TYPE, GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import type { Trading } from '../../trading';
import { leastInvestment } from './contractLadder';

const REACH = 0.08;
const ROWS = 33;
const LEVERAGE = '3';

/**
 * Example of a grid around the price of the pair's contract, or of the contract on the largest coin where the pair has
 * none. `sum` is three times the smallest investment.
 */
export function contractExample({ futures, matching }: Trading, pair: { base: string; quote: string }) {
  const contract =
    futures.contracts.find(`${pair.base}.PERP/${pair.quote}`) ?? futures.contracts.named('BTC.PERP/USDT');
  const { market, base, quote } = contract;
  const price = matching.price(market);
  const range = {
    top: Math.round(price * (1 + REACH)),
    bottom: Math.round(price * (1 - REACH)),
    row: ROWS,
    type: GRID_TYPE.arithmetic,
  };
  const grid = { contract, range, trend: GridFuturesTrend.long, leverage: new SafeDecimal(LEVERAGE) };
  return {
    sum: leastInvestment(grid, price).mul(3).toFixed(market.priceDecimals, SafeDecimal.ROUND_UP),
    request: {
      base,
      quote,
      leverage: LEVERAGE,
      top: market.tick.mul(range.top).toString(),
      bottom: market.tick.mul(range.bottom).toString(),
      row: ROWS,
      grid_type: range.type,
    },
  };
}
