import { SafeDecimal } from '../common/SafeDecimal';

/** Whether an investment is within the limits of a form. Limits that aren't known are empty. */
export interface InvestState {
  state: 'normal' | 'small' | 'large';
  min: string;
  max: string;
}

export function investState(invest: string, min: string, max: string): InvestState {
  const amount = new SafeDecimal(invest);
  const isLarge = invest !== '' && max !== '' && amount.gt(max);
  const isSmall = invest !== '' && min !== '' && amount.lt(min);
  return { state: isLarge ? 'large' : isSmall ? 'small' : 'normal', min, max };
}
