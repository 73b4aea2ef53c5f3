/*
 * Checks how many decimals of the trailing percentage each form keeps once the user leaves the
 * field.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { BotCreateFormProps } from '@/features/bots';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { openPage } from '@/ui/testing';
import { conditionalIds } from '../testIds';
import TrailingForm from './TrailingForm';
import TrailingStopForm from './TrailingStopForm';

// Digits beyond the precision are dropped, not rounded: rounding 5.257 would give 5.26 and 5.3.
// The second form relies on the default precision of TrailingField.
test.each([
  ['a trailing stop', TrailingStopForm, '5.25'],
  ['a trailing buy', TrailingForm, '5.2'],
])('the percentage of %s keeps its decimals', (_name, Form, kept) => {
  const props = { symbol: BTC_USDT, createBot: jest.fn() } as unknown as BotCreateFormProps;
  openPage(() => <Form {...props} />);
  const field = () => screen.getByTestId(conditionalIds.field('trailing'));
  fireEvent.changeText(field(), '5.257');
  fireEvent(field(), 'blur');
  expect(field().props.value).toBe(kept);
});
