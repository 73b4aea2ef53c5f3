/*
 * Checks that a new visit to the page selects all pairs again, even after the user has chosen the
 * current one.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { testSymbol } from '@/core/market/testMarkets';
import { navigationRef } from '@/core/navigation/navigate';
import { openPage } from '@/ui/testing';
import { tradingIds } from '../testIds';
import { PlacedOrders } from './PlacedOrders';

// With an empty list that is already loaded, only the tabs matter.
jest.mock('@/core/orders/liveOrderHooks', () => ({ useOpenOrders: () => ({ data: [], isReloading: false }) }));

test('each visit to the open orders begins with those of all pairs', () => {
  const visit = (routeId: number) => ({ viewType: 'pro', currentPairTab: 'all', routeId });
  // Without a user id `PlacedOrders` draws nothing, and there would be no tabs to press.
  const state = { accountInfo: { userId: '1' } } as never;
  openPage(() => <PlacedOrders symbol={testSymbol('BTC/USDT')} />, visit(1), state);
  const showsAll = () => screen.getByTestId(tradingIds.orders('all')).props.accessibilityState?.selected;
  expect(showsAll()).toBe(true);
  fireEvent.press(screen.getByTestId(tradingIds.orders('current')));
  expect(showsAll()).toBe(false);
  // Only `routeId` differs from the first visit, so this fails if the effect watches
  // `currentPairTab` alone.
  act(() => navigationRef.setParams(visit(2) as never));
  expect(showsAll()).toBe(true);
});
