/*
 * Checks the notes below a bot's settings: whether a form for an own bot is offered, and what is
 * said about the share of the profit that goes to the maker.
 */
import { screen } from '@testing-library/react-native';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { openPage } from '@/ui/testing';
import { copyIds } from '../testIds';
import { CopyBotSettings } from './CopyBotSettings';

it('nobody is led to a form for bots that the app can’t make', () => {
  const params = { base: 'BTC', quote: 'USDT' };
  const bot = { qv_order_id: '7', qv_order_type: 'bitfinex_certificate', investment_token: 'USDT', params };
  openPage(() => <CopyBotSettings bot={bot as unknown as CopyBot} />);
  expect(screen.getByTestId(copyIds.settings)).toHaveTextContent(/can't be copied\.$/);
  expect(screen.queryByTestId(copyIds.custom)).toBeNull();
});

// The share arrives as a fraction in a string: '0.1' becomes 10%. '0' has a sentence of its own,
// and a missing share shows as -- so that it isn't mistaken for none.
it.each([
  ['10%', '0.1', /10% of your copy's profit goes to Someone\./],
  ['nothing', '0', /All of your copy's profit is yours\./],
  ['an unknown share', undefined, /-- of your copy's profit goes to Someone\./],
])('a maker without a name who gets %s is told so', (_share, shared_ration, told) => {
  const bot = { qv_order_id: '7', qv_order_type: 'grid_v4', investment_token: 'USDT', shared_ration };
  openPage(() => <CopyBotSettings bot={bot as unknown as CopyBot} />);
  expect(screen.getByTestId(copyIds.settings)).toHaveTextContent(told);
});
