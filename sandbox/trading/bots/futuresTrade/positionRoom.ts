import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Contract } from '../../futures/Contract';
import type { BotDesk } from '../Bot';
import { FuturesTrade } from './FuturesTrade';

/**
 * Largest value that a user's bots may hold of a contract with this leverage, and the part that is still free, in the
 * quote coin.
 */
export function roomFor(
  desk: Pick<BotDesk, 'botsOf'>,
  userId: string,
  contract: Contract,
  leverage: SafeDecimal,
): { limit: SafeDecimal; remain: SafeDecimal } {
  const limit = contract.tiers.findLast(({ maxLeverage }) => leverage.lte(maxLeverage))?.limit ?? new SafeDecimal(0);
  const values = desk
    .botsOf(userId)
    .filter((bot) => bot instanceof FuturesTrade)
    .flatMap(({ account }) => account.positions.map((position) => ({ account, position })))
    .filter(({ position }) => position.contract === contract)
    .map(({ account, position }) => account.valueOf(position));
  return { limit, remain: SafeDecimal.max(0, limit.sub(SafeDecimal.sum(values))) };
}
