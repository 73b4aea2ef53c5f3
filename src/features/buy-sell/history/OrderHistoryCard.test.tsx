/*
 * Draws cards for bank purchases in several states and checks the state's text and whether the
 * coins are shown.
 */
import { screen } from '@testing-library/react-native';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';
import { openPage } from '@/ui/testing';
import { OrderHistoryCard } from './OrderHistoryCard';
import { purchase } from './orderTexts';

// An empty module stands in for the native one, which these cards don't use.
jest.mock('@/platform/cardEncryptor', () => ({}));

it.each([
  ['pending', 'Under way', 1],
  ['EARLY_CREDIT', 'Credited early', 1],
  ['DEDUCTED', 'Deducted', 0],
  ['fail', 'Failed', 0],
])('a purchase from a linked bank account that is %s reads "%s"', (status, state, hasCoins) => {
  // The withdrawal time is set in each case, so a missing row can only come from the status.
  const paid = { channel: PaymentMethodChannel.ACH, fiat_amount: '50', withdrawable_time: 5 };
  const order = { order_id: 'b1', buy_coin: 'BTC', buy_amount: '0.001', status, ...paid };
  openPage(() => <OrderHistoryCard order={purchase(order, {}, (key) => key)} />);
  expect(screen.getByText(state)).toBeTruthy();
  expect(screen.queryAllByText('0.001 BTC')).toHaveLength(hasCoins);
  expect(screen.queryAllByText('Can be withdrawn from')).toHaveLength(hasCoins);
});
