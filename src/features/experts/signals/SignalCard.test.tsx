/*
 * Renders the card for readers who are and aren't the owner of the bot, and counts the copy
 * buttons that carry the bot's id.
 */
import { screen } from '@testing-library/react-native';
import type { SignalStatus, WireSignal } from '@/lib/trade/wireExperts';
import { openPage } from '@/ui/testing';
import { expertIds } from '../testIds';
import { SignalCard } from './SignalCard';

// The mocked hook returns undefined, so the card is drawn without a price; the rest of the module
// stays real.
jest.mock('@/core/market/tickerHooks', () => ({
  ...jest.requireActual('@/core/market/tickerHooks'),
  useTicker: jest.fn(),
}));

const signalOf = (action: SignalStatus, status: SignalStatus) =>
  ({
    ...{ signal_id: '1', user_id: 'ann', qv_order_id: '7', qv_order_type: 'grid_v4', base: 'BTC', quote: 'USDT' },
    ...{ invest: '100', action, status, signal_time: Date.now(), create_time: Date.now() },
  }) as WireSignal;

// Columns are reader, action, status and expected buttons. In the last row the bot has stopped
// since its start was told, so Bob gets none.
test.each([
  ['bob', 'closed', 'closed', 1],
  ['ann', 'closed', 'closed', 0],
  ['ann', 'open', 'open', 1],
  ['bob', 'open', 'closed', 0],
] as const)(
  '%s, who reads “%s” of Ann’s bot, which is %s, has so many buttons beside it: %s',
  (userId, action, status, count) => {
    openPage(() => <SignalCard signal={signalOf(action, status)} />, {}, { accountInfo: { userId } });
    expect(screen.queryAllByTestId(expertIds.copy('7'))).toHaveLength(count);
  },
);
