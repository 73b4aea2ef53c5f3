/*
 * Tests the hook through a small page that shows the repeated order's id and visit as text. Orders
 * arrive as route parameters, as they do from another page.
 */
import { act, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { navigationRef } from '@/core/navigation/navigate';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { convertSpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { openPage } from '@/ui/testing';
import { useOrderToRepeat } from './useOrderToRepeat';

/**
 * Only the pair differs between the orders; the id stays 7, so a repeated order can only be told
 * apart by its visit.
 */
const orderOf = (symbol: string) => ({
  order: convertSpotOrder({ id: '7', type: 'limit', side: 'sell', symbol, status: 'closed', price: '100' }),
});
const onFound = jest.fn();

function Page() {
  const repeated = useOrderToRepeat(BTC_USDT, onFound);
  return <Text testID="order">{repeated ? `${repeated.order.id} ${repeated.visit}` : 'none'}</Text>;
}

const shown = () => screen.getByTestId('order').props.children;

test('an old order is repeated for its own pair alone, anew each time that it is asked for', () => {
  openPage(Page, { followOrder: orderOf('ETH/USDT') });
  expect(shown()).toBe('none');
  act(() => navigationRef.navigate('main', { followOrder: orderOf('BTC/USDT') }));
  const first = shown();
  expect(first).toMatch(/^7 /);
  act(() => navigationRef.navigate('main', { followOrder: orderOf('BTC/USDT') }));
  expect(shown()).toMatch(/^7 /);
  // The same order came twice, but its visit went from 1 to 2.
  expect(shown()).not.toBe(first);
  // Two calls for three requests: the order for ETH/USDT was passed over.
  expect(onFound).toHaveBeenCalledTimes(2);
});
