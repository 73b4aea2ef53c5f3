import { percentText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { convertedAmount, type DisplayCurrency } from './convertedAmount';

/** The user's balance in one place, such as trading or earning. */
export interface PlaceBalance {
  /** "debt" for money that the user owes. */
  type?: string;
  total: number;
  /** Change of the balance, as a fraction of `total`. */
  totalChange: number;
  totalUSD: number;
  totalBTC: number;
}

const sum = (balances: readonly PlaceBalance[], part: (balance: PlaceBalance) => SafeDecimal): SafeDecimal =>
  SafeDecimal.sum(balances.map(part));

const changeOf = ({ total, totalChange }: PlaceBalance): SafeDecimal => new SafeDecimal(total).mul(totalChange);

/** Adds balances up. Debts lower the total worth, but don't count in its change. */
function together(balances: readonly PlaceBalance[]): PlaceBalance {
  const owned = balances.filter(({ type }) => type !== 'debt');
  const total = sum(owned, (balance) => new SafeDecimal(balance.total));
  return {
    total: total.toNumber(),
    totalChange: total.isZero() ? 0 : sum(owned, changeOf).div(total).toNumber(),
    totalUSD: sum(balances, ({ totalUSD }) => new SafeDecimal(totalUSD)).toNumber(),
    totalBTC: sum(balances, ({ totalBTC }) => new SafeDecimal(totalBTC)).toNumber(),
  };
}

/** Texts for one balance, or for the sum of several. Nothing until all of them are known. */
export function formatterBalanceData(
  data: PlaceBalance | readonly (PlaceBalance | undefined)[] | undefined,
  display: DisplayCurrency,
) {
  if (!data) return undefined;
  const balances = [data].flat();
  const known = balances.filter((balance) => balance !== undefined);
  if (known.length < balances.length) return undefined;
  const balance = Array.isArray(data) ? together(known) : (data as PlaceBalance);
  return {
    ...balance,
    totalCurrency: convertedAmount(balance.totalUSD, display),
    changeCurrency: convertedAmount(changeOf(balance), display, { sign: true }),
    changePercent: percentText(new SafeDecimal(balance.totalChange).mul(100), { sign: true }),
  };
}

const LARGE = 10_000;

/** Writes an available amount. Above 10,000 it has two decimals: nobody reads more there. */
export function formatAvailableBalanceQuality<T>(
  amount: SafeDecimal,
  write: (amount: string, options: { precision: number }) => T,
): T {
  const precision = amount.gt(LARGE) ? 2 : 8;
  return write(NumberCommonUtils.formatterDecimalToStr(amount, precision), { precision });
}
