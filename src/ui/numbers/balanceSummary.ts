import { percentText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { convertedAmount, type DisplayCurrency } from './convertedAmount';

/** What a user has in one place. */
export interface PlaceBalance {
  /** "debt" for what is owed. */
  type?: string;
  total: number;
  /** A fraction of the total. */
  totalChange: number;
  totalUSD: number;
  totalBTC: number;
}

const sum = (balances: readonly PlaceBalance[], part: (balance: PlaceBalance) => SafeDecimal): SafeDecimal =>
  balances.reduce((all, balance) => all.add(part(balance)), new SafeDecimal(0));

const changeOf = ({ total, totalChange }: PlaceBalance): SafeDecimal => new SafeDecimal(total).mul(totalChange);

/** Debts count in what everything is worth, not in how it has changed. */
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

/** One balance, or several in one, as people read it. Nothing until all of them are known. */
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

/** Of large amounts nobody reads more than two decimals. */
export function formatAvailableBalanceQuality<T>(
  amount: SafeDecimal,
  write: (amount: string, options: { precision: number }) => T,
): T {
  const precision = amount.gt(LARGE) ? 2 : 8;
  return write(NumberCommonUtils.formatterDecimalToStr(amount, precision), { precision });
}
