import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** Writes an amount as "$1,250.50". The "$" always stands for US dollars, whatever the display currency. */
export function dollarAmount(usd: string | undefined): string {
  if (usd === undefined) return UNKNOWN_FIGURE;
  const value = new SafeDecimal(usd);
  return `${value.lt(0) ? '-' : ''}$${amountText(value.abs(), 'USD', { unit: false, money: true })}`;
}
