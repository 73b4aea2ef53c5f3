import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../../markets';
import type { Side } from '../../quotes';
import type { BotDesk } from '../Bot';

/**
 * Limits of the price gap, as fractions: a bot opens while the contract is dearer than the coin by at least `open`, and
 * closes while it is dearer by no more than `close`.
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
