import type { Translate } from '@/core/i18n/translate';
import { getCurrencyDisplayName } from '@/core/wallet/chains';
import { amountText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';

/** What a user has of a coin, and how much of it may leave now. */
export interface Withdrawable {
  /** Free to be withdrawn. */
  available: string;
  /** With what bots and orders hold. */
  total: string;
  /** What the day's limit leaves; absent where nobody can tell. */
  left?: string;
}

/** Prices move between two services: so small a difference is none. */
const NOISE = 0.005;

/** What is free, without what came from a bank that could still take it back. */
export function availableNow(balance: string, free: string | undefined): string {
  if (free === undefined) return balance;
  const [own, allowed] = [new SafeDecimal(balance), new SafeDecimal(free)];
  return own.sub(allowed).gt(own.mul(NOISE)) ? free : balance;
}

/** Everything that can leave at once, in a field. */
export function mostToWithdraw({ available, left }: Withdrawable, { withdrawPrecision = 8 }: DWCoinInfo): string {
  const most = left === undefined ? new SafeDecimal(available) : SafeDecimal.min(available, left);
  return NumberCommonUtils.formatterDecimalToStr(most, withdrawPrecision);
}

/** What is there at the other end: the fee comes out of the amount. Nothing where that leaves none. */
export function arrivingAmount(amount: string, fee: string | undefined): string | undefined {
  if (!amount || fee === undefined) return undefined;
  const arriving = new SafeDecimal(amount).sub(fee);
  return arriving.gt(0) ? arriving.toString() : undefined;
}

const PLAIN = /^\d+(\.\d+)?$/;

/** What is wrong with an amount, in a sentence. A limit that isn't known is the exchange's to hold. */
export function validateWithdrawAmount(
  amount: string,
  coin: DWCoinInfo,
  { available, left }: Withdrawable,
  $st: Translate,
): string | undefined {
  const value = new SafeDecimal(amount);
  if (!PLAIN.test(amount) || value.lte(0)) return $st('withdraw_amount_invalid');
  const name = getCurrencyDisplayName(coin, $st);
  const written = (limit: string) => amountText(limit, coin.coinName, { exact: true, unit: false });
  const { min } = coin.limits.withdraw;
  if (min !== undefined && value.lt(min)) return $st('withdraw_limit_min', { min: written(min), coin: name });
  if (left !== undefined && value.gt(left)) return $st('withdraw_limit_max', { max: written(left), coin: name });
  if (value.gt(available)) {
    return new SafeDecimal(available).isZero()
      ? $st('withdraw_limit_nobalance')
      : $st('withdraw_limit_balance', { balance: written(available), coin: coin.coinName });
  }
  const { withdrawPrecision: precision, fee } = coin;
  if (precision !== undefined && value.decimalPlaces() > precision)
    return $st('withdraw.limit.precision', { precision });
  if (fee !== undefined && value.lte(fee)) return $st('withdraw_limit_fee', { fee: written(fee), coin: coin.coinName });
  return undefined;
}
