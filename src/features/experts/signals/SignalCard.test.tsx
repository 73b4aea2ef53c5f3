import { screen } from '@testing-library/react-native';
import type { SignalStatus, WireSignal } from '@/lib/trade/wireExperts';
import { openPage } from '@/ui/testing';
import { expertIds } from '../testIds';
import { SignalCard } from './SignalCard';

jest.mock('@/core/market/tickerHooks', () => ({
  ...jest.requireActual('@/core/market/tickerHooks'),
  useTicker: jest.fn(),
}));

const signalOf = (action: SignalStatus) =>
  ({
    ...{ signal_id: '1', user_id: 'ann', qv_order_id: '7', qv_order_type: 'grid_v4', base: 'BTC', quote: 'USDT' },
    ...{ invest: '100', action, status: action, signal_time: Date.now(), create_time: Date.now() },
  }) as WireSignal;

test.each([
  ['bob', 'closed', 1],
  ['ann', 'closed', 0],
  ['ann', 'open', 1],
] as const)('%s, who reads that Ann’s bot is %s, has so many buttons beside it: %s', (userId, action, count) => {
  openPage(() => <SignalCard signal={signalOf(action)} />, {}, { accountInfo: { userId } });
  expect(screen.queryAllByTestId(expertIds.copy('7'))).toHaveLength(count);
});
