import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../../markets';
import type { BotDesk } from '../Bot';

export type Coins = Record<'base' | 'quote', SafeDecimal>;

/**
 * Coins to take from a user for a grid with these needs. Where the user has too little of one coin, the other one
 * replaces the rest.
 */
export function coinsOfOwner(
  { ledger }: BotDesk,
  userId: string,
  market: Market,
  price: SafeDecimal,
  needs: Coins,
): Coins {
  const base = SafeDecimal.min(ledger.free(userId, market.base.code), needs.base);
  const inQuote = needs.quote.add(needs.base.sub(base).mul(price));
  const quote = SafeDecimal.min(ledger.free(userId, market.quote.code), inQuote);
  const missing = inQuote.sub(quote).div(price).toDP(market.amountDecimals, SafeDecimal.ROUND_UP);
  return { base: base.add(missing), quote };
}
