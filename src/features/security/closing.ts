import { BALANCE_TYPE_V2, type BalanceRow, type FullBalance } from '@/lib/balances/balanceRecords';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { isVirtualSymbol } from '@/lib/futures/account/demoCoin';

/** Things that keep an account open until the user has cleared them. */
export type Leftover = 'bots' | 'orders' | 'coins' | 'money';

/** Total in US dollars from which on the user has to withdraw their money before the account can be closed. */
const WORTH_WITHDRAWING = 11;
/** Dollars count only in the total, not as coins that are left. */
const DOLLARS: readonly string[] = ['USD', 'USDT'];
/** Amount in US dollars that may stay in the account, as the user is told. */
export const MAY_STAY = 10;

export interface Holdings {
  runningBots: number;
  openOrders: number;
  balances: Pick<FullBalance, 'exchangeBalances' | 'traderBalances' | 'total'>;
}

/**
 * Whether a coin is left that the user can change into dollars. A coin whose price isn't known may be worth a lot, and
 * the total doesn't count it: it keeps the account open wherever it is, also in a product or among contracts.
 */
function isLeftCoin({ balanceType, currency, available, balance, usdPrice }: BalanceRow): boolean {
  if (DOLLARS.includes(currency) || isVirtualSymbol(currency)) return false;
  if (usdPrice === undefined) return new SafeDecimal(balance).gt(0);
  return balanceType === BALANCE_TYPE_V2.TRADE && usdPrice > 0 && new SafeDecimal(available).gt(0);
}

/** What the user has to clear before the account can be closed, in the order in which they had better do it. */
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

/** Hides the number of a document, except for the characters by which the user knows which one is meant. */
export const maskedNumber = (number = ''): string =>
  number.length > 2 ? `${number[0]}${'*'.repeat(number.length - 2)}${number.at(-1)}` : HIDDEN;
