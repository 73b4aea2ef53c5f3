/*
 * Renders MoveCard with records that cardDeposit and wireDeposit make from raw answers, and checks
 * the amounts and rows on the screen.
 */
import { screen } from '@testing-library/react-native';
import { cardDeposit, wireDeposit } from '@/lib/trade/dollarMoves';
import { openPage } from '@/ui/testing';
import { MoveCard } from './MoveCard';

/**
 * withdrawable_time must not be 0 here, since the card leaves out the row for a time of 0.
 */
const paid = { id: 'c1', withdrawable_time: 5, payment_info: { amount: '100', fee_amount: '0', currency: 'USD' } };

// The last column is the number of rows expected, for both titles alike. queryAllByText gives an
// empty list where getByText would throw, so 0 can be checked the same way as 1.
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

// The amount of a wire deposit is what arrives, so the headline adds the fee: 500 + 9.99 = 509.99.
it.each([
  [
    'a wire with a fee',
    wireDeposit({ order_id: 'w1', amount: '500', fee: '9.99', status: 'success' }),
    '+509.99 USD',
    '500 USD',
  ],
  ['a wire without a fee', wireDeposit({ order_id: 'w2', amount: '500', status: 'success' }), '+500 USD', '500 USD'],
  ['a failed payment without an amount', cardDeposit('card')({ id: 'c1', status: 'FAILED' }), '--', undefined],
])('names what was paid and what arrives of %s', (_, move, paid, arrives) => {
  openPage(() => <MoveCard move={move} onChanged={() => {}} />);
  expect(screen.getByText(paid)).toBeTruthy();
  expect(screen.queryAllByText('You receive')).toHaveLength(arrives ? 1 : 0);
  if (arrives) expect(screen.getByText(arrives)).toBeTruthy();
});
