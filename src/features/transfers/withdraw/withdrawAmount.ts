import type { Translate } from '@/core/i18n/translate';
import { getCurrencyDisplayName } from '@/core/wallet/chains';
import { amountText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';

/** The user's balance of a coin, and how much of it they can withdraw now. */
export interface Withdrawable {
  /** Amount that can be withdrawn now. */
  available: string;
  /** Whole balance, with what bots and orders hold. */
  total: string;
  /** Amount that the limit for the day still allows; absent if it isn't known. */
  left?: string;
}

/** Smaller differences, as a fraction of the balance, don't count: prices move between the answers of two services. */
const NOISE = 0.005;

/** The free balance, without money from a bank that could still take it back. */
export function availableNow(balance: string, free: string | undefined): string {
  if (free === undefined) return balance;
  const [own, allowed] = [new SafeDecimal(balance), new SafeDecimal(free)];
  return own.sub(allowed).gt(own.mul(NOISE)) ? free : balance;
}

/** Largest amount that can be withdrawn at once, as a text for the field. */
export function mostToWithdraw({ available, left }: Withdrawable, { withdrawPrecision = 8 }: DWCoinInfo): string {
  const most = left === undefined ? new SafeDecimal(available) : SafeDecimal.min(available, left);
  return NumberCommonUtils.formatterDecimalToStr(most, withdrawPrecision);
}

/**
 * Amount that arrives, after the fee is taken out of it. Undefined if nothing is left, or while the amount or the fee
 * is missing.
 */
export function arrivingAmount(amount: string, fee: string | undefined): string | undefined {
  if (!amount || fee === undefined) return undefined;
  const arriving = new SafeDecimal(amount).sub(fee);
  return arriving.gt(0) ? arriving.toString() : undefined;
}

const PLAIN = /^\d+(\.\d+)?$/;

/** Tells what is wrong with an amount, if anything. A limit that isn't known is left to the exchange. */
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
