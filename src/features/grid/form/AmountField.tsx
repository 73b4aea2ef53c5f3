import { type AmountFieldProps, AmountField as BotAmountField } from '@/features/bots';
import { gridIds } from '../testIds';

/** Field for the investment of a grid, typed or as a share of the balance. */
export const AmountField = (props: Omit<AmountFieldProps, 'testID'>) => (
  <BotAmountField testID={gridIds.invest} {...props} />
);
