import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../../markets';
import type { BotDesk } from '../Bot';

export type Coins = Record<'base' | 'quote', SafeDecimal>;

/** What to take of an owner for a grid that needs these coins: each as far as they have it, the rest in the other one. */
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
