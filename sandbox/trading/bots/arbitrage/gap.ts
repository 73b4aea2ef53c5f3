import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../../markets';
import type { Side } from '../../quotes';
import type { BotDesk } from '../Bot';

/** Fractions: a bot opens while the contract is dearer than the coin by this much, and closes while it is by no more. */
export interface GapLimits {
  readonly open: SafeDecimal;
  readonly close: SafeDecimal;
}

export const bestPrice = ({ matching }: BotDesk, market: Market, side: Side): SafeDecimal =>
  market.tick.mul(matching.best(market, side));

/** What lies between the two prices at which a bot would trade now. */
export function gapOf(desk: BotDesk, coin: Market, contract: Market, isOpening: boolean): SafeDecimal {
  const ofContract = bestPrice(desk, contract, isOpening ? 'buy' : 'sell');
  const ofCoin = bestPrice(desk, coin, isOpening ? 'sell' : 'buy');
  return ofContract.sub(ofCoin).div(isOpening ? ofCoin : ofContract);
}
