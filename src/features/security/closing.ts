import { BALANCE_TYPE_V2, type BalanceRow, type FullBalance } from '@/lib/balances/balanceRecords';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { isVirtualSymbol } from '@/lib/futures/account/demoCoin';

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
  balances: Pick<FullBalance, 'exchangeBalances' | 'traderBalances' | 'total'>;
}

/**
 * Coins that can be changed into dollars. One whose price isn't known may be worth a lot, and the total doesn't count it:
 * it keeps the account open wherever it is, also in a product or among contracts.
 */
function isLeftCoin({ balanceType, currency, available, balance, usdPrice }: BalanceRow): boolean {
  if (DOLLARS.includes(currency) || isVirtualSymbol(currency)) return false;
  if (usdPrice === undefined) return new SafeDecimal(balance).gt(0);
  return balanceType === BALANCE_TYPE_V2.TRADE && usdPrice > 0 && new SafeDecimal(available).gt(0);
}

/** What must go before the account can be closed, in the order in which people had better do it. */
export function leftoversOf({ runningBots, openOrders, balances }: Holdings): Leftover[] {
  const { exchangeBalances, traderBalances, total } = balances;
  const found: [Leftover, boolean][] = [
    ['bots', runningBots > 0],
    ['orders', openOrders > 0],
    ['coins', [...exchangeBalances, ...traderBalances].some(isLeftCoin)],
    ['money', new SafeDecimal(total.totalInUSD).gte(WORTH_WITHDRAWING)],
  ];
  return found.filter(([, isThere]) => isThere).map(([leftover]) => leftover);
}

const HIDDEN = '******';

/** A document's number as far as its owner needs it to know which one is meant. */
export const maskedNumber = (number = ''): string =>
  number.length > 2 ? `${number[0]}${'*'.repeat(number.length - 2)}${number.at(-1)}` : HIDDEN;
