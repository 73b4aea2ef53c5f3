/*
 * Checks what the share page hands to `SharePage` for long and short tokens. The ticker is mocked
 * to set the latest price, and `SharePage` to record its props.
 */
import { useTicker } from '@/core/market/tickerHooks';
import { SharePage } from '@/features/sharing';
import { convertSpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { openPage } from '@/ui/testing';
import LeverageSharePage from './LeverageSharePage';

// Only `useTicker` is replaced; the rest of the module stays real.
jest.mock('@/core/market/tickerHooks', () => ({
  ...jest.requireActual('@/core/market/tickerHooks'),
  useTicker: jest.fn(),
}));
jest.mock('@/features/sharing', () => ({
  ...jest.requireActual('@/features/sharing'),
  SharePage: jest.fn(() => null),
}));

// Each order was bought at 10: a latest price of 12 gives (12 - 10) / 10 = +20%, and 4 gives -60%.
// Without a price there is no gain.
it.each([
  ['BTC3P', 12, 'BTC3L', 'Long BTC', '+20.00%', 'increase1'],
  ['BTC3M', 4, 'BTC3S', 'Short BTC', '-60.00%', 'decrease2'],
  ['DOGE2M', undefined, 'DOGE2S', 'Short DOGE', '--', undefined],
])('tells of %s at %s what it follows, and its gain or loss', (base, latest, botName, kind, value, backgroundType) => {
  jest.mocked(useTicker).mockReturnValue(latest === undefined ? undefined : ({ latest } as never));
  const order = convertSpotOrder({ id: '1', type: 'limit', symbol: `${base}/USDT`, average: '10' } as never);
  if (!order) throw new Error('No order');
  openPage(() => <LeverageSharePage order={order} />);
  const { data } = jest.mocked(SharePage).mock.lastCall?.[0] ?? {};
  expect(data).toMatchObject({ botName, kind, newProfitItems: [{ value, backgroundType }] });
});
