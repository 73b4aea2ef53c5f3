import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../../markets';
import type { Side } from '../../quotes';
import type { BotDesk } from '../Bot';

/**
 * Limits for the price gap, as fractions. A bot opens its position while the contract's price is above the coin's by at
 * least `open`, and closes it while the difference is at most `close`.
 */
export interface GapLimits {
  readonly open: SafeDecimal;
  readonly close: SafeDecimal;
}

export const bestPrice = ({ matching }: BotDesk, market: Market, side: Side): SafeDecimal =>
  market.tick.mul(matching.best(market, side));

/** Gap between the two prices at which a bot would trade now, as a fraction. */
export function gapOf(desk: BotDesk, coin: Market, contract: Market, isOpening: boolean): SafeDecimal {
  const ofContract = bestPrice(desk, contract, isOpening ? 'buy' : 'sell');
  const ofCoin = bestPrice(desk, coin, isOpening ? 'sell' : 'buy');
  return ofContract.sub(ofCoin).div(isOpening ? ofCoin : ofContract);
}
