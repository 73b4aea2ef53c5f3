import type { BalanceOverview } from '@/core/balances/balanceHooks';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** What keeps an account open. */
export type Leftover = 'bots' | 'orders' | 'coins' | 'money';

/** In US dollars: so much can be withdrawn. */
const WORTH_WITHDRAWING = 11;
/** They count in the total alone. */
const DOLLARS: readonly string[] = ['USD', 'USDT'];
/** What people are told that may stay. */
export const MAY_STAY = 10;

export interface Holdings {
  runningBots: number;
  openOrders: number;
  balances: Pick<BalanceOverview, 'trade' | 'total'>;
}

/**
 * What must go before the account can be closed, in the order in which people had better do it. A coin whose price isn't
 * known may be worth a lot.
 */
export function leftoversOf({ runningBots, openOrders, balances: { trade, total } }: Holdings): Leftover[] {
  const hasCoins = trade.balances.some(
    ({ base, available, USDPrice }) =>
      !DOLLARS.includes(base) && new SafeDecimal(available).gt(0) && (USDPrice === undefined || USDPrice > 0),
  );
  const found: [Leftover, boolean][] = [
    ['bots', runningBots > 0],
    ['orders', openOrders > 0],
    ['coins', hasCoins],
    ['money', new SafeDecimal(total.totalInUSD).gte(WORTH_WITHDRAWING)],
  ];
  return found.filter(([, isThere]) => isThere).map(([leftover]) => leftover);
}

const HIDDEN = '******';

/** A document's number as far as its owner needs it to know which one is meant. */
export const maskedNumber = (number = ''): string =>
  number.length > 2 ? `${number[0]}${'*'.repeat(number.length - 2)}${number.at(-1)}` : HIDDEN;
