import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { UnfitField } from '../../../fields';
import type { Market } from '../../markets';
import { refuseTooLittle } from '../newBot';
import { type Body, decimal, text } from '../request';

const SHORTEST = 600;

/** Coins that earn interest, with their yearly rates as fractions. */
export const STAKED_COINS: Readonly<Record<string, string>> = { ETH: '0.032', SOL: '0.058' };

/** Settings that the user can change while the bot runs. */
export interface BuyRules {
  /** Time between two buys, in seconds. */
  readonly interval: number;
  readonly perVolume: SafeDecimal;
  /** Highest price at which the bot buys; 0 for no limit. */
  readonly priceLimit: SafeDecimal;
}

export function refuseLittle(market: Market, amount: SafeDecimal): void {
  if (amount.lt(market.minCost)) refuseTooLittle(`${market.minCost} ${market.quote.code}`);
}

/** Reads the settings that a request names: all of them for a new bot, else the changed ones. */
export function readRules(market: Market, body: Body): Partial<BuyRules> {
  const has = (name: string) => text(body, name) !== '';
  const interval = Number(body.interval);
  if (has('interval') && !(Number.isSafeInteger(interval) && interval >= SHORTEST)) {
    throw new UnfitField('interval', `seconds, at least ${SHORTEST}`);
  }
  const priceLimit = decimal(body, 'price_limit');
  if (priceLimit.lt(0)) throw new UnfitField('price_limit', 'a price');
  if (has('per_volume')) refuseLittle(market, decimal(body, 'per_volume'));
  return {
    ...(has('interval') && { interval }),
    ...(has('per_volume') && { perVolume: decimal(body, 'per_volume') }),
    ...(has('price_limit') && { priceLimit }),
  };
}
