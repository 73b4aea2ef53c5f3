import { amountText } from '@/lib/common/figures';
import { shown } from '@/lib/common/NumberCommonUtils';
import type { DecimalInput } from '@/lib/common/SafeDecimal';

export interface DisplayCurrency {
  currency: string;
  exchangeRate: number;
}

/** An amount of dollars, converted to the display currency and written as dollars are: "+1,234.50 EUR". */
export const convertedAmount = (
  dollars: DecimalInput,
  { currency, exchangeRate }: DisplayCurrency,
  { sign = false } = {},
): string =>
  shown(
    dollars,
    (amount) => `${amountText(amount.mul(exchangeRate), 'USD', { sign, unit: false, money: true })} ${currency}`,
  );
