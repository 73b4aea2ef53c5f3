import { screen } from '@testing-library/react-native';
import { cardDeposit } from '@/lib/trade/dollarMoves';
import { openPage } from '@/ui/testing';
import { MoveCard } from './MoveCard';

const paid = { id: 'c1', withdrawable_time: 5, payment_info: { amount: '100', fee_amount: '0', currency: 'USD' } };

it.each([
  ['SUCCESS', '+100 USD', 1],
  ['EARLY_CREDIT', '+100 USD', 1],
  ['DEDUCTED', '100 USD', 0],
  ['FAILED', '100 USD', 0],
])("dollars that came from a bank are the user's, unless it has taken them back: %s", (status, amount, isTheirs) => {
  openPage(() => <MoveCard move={cardDeposit('ach')({ ...paid, status })} onChanged={() => {}} />);
  expect(screen.getByText(amount)).toBeTruthy();
  expect(screen.queryAllByText('You receive')).toHaveLength(isTheirs);
  expect(screen.queryAllByText('Can be withdrawn from')).toHaveLength(isTheirs);
});
