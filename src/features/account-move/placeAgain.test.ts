/*
 * Checks how an order from the web page is read, and when it is turned away with a toast instead
 * of opening a form. Translation, toast and navigation are replaced, so the tests compare message
 * keys and need no screen.
 */
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { navigate } from '@/core/navigation/navigate';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { toast } from '@/ui/overlays/toast';
import { earlierOrder, handleRecreateViewOrder } from './placeAgain';

jest.mock('@/core/i18n/translate', () => ({
  ...jest.requireActual('@/core/i18n/translate'),
  // Returns the key followed by its values, so the pair can be seen in the toast, as in
  // "earlier_pair_missing OLD/USDT".
  $st: (key: string, values: object = {}) => [key, ...Object.values(values)].join(' '),
}));
jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));
jest.mock('@/core/navigation/navigate', () => ({ navigate: jest.fn() }));

const record = changedBot(SERVER_BOTS.gridV4, { top: '70000' });
const bot = { id: '5', orderType: 'grid_v4', base: 'BTC', quote: 'USDT' };

// A usable record isn't enough: without an id, the order is rejected before its record is looked
// at.
it.each([
  ['the record of the services', { ...bot, originOrderData: record }, 70_000],
  ['what the page made of it', { ...bot, exchangeGridV4Order: { high: 69_000 } }, 69_000],
  ['neither', bot, undefined],
  ['no order', { ...bot, id: undefined, originOrderData: record }, undefined],
  ['nothing', undefined, undefined],
])('an earlier bot is known by %s', (_, data, high) => {
  expect(earlierOrder(data)).toEqual(
    high === undefined
      ? undefined
      : expect.objectContaining({ exchangeGridV4Order: expect.objectContaining({ high }) }),
  );
});

const custom = { ...bot, orderType: 'limit', base: 'OLD', exchangeCustomOrder: { side: 'buy', price: 2, amount: 3 } };

it.each([
  [
    'type of an earlier bot isn’t known',
    { ...bot, orderType: 'moon_grid', originOrderData: {} },
    'earlier_type_missing',
  ],
  ['pair of an earlier order isn’t traded anymore', custom, 'earlier_pair_missing OLD/USDT'],
])('says so when the %s', (_, data, said) => {
  jest.mocked(toast).mockClear();
  // An empty map stands for loaded markets that don't include OLD_USDT. With no cached data at
  // all, the pair would count as traded and the form would open.
  jest.spyOn(ExchangeSymbolCache.spot, 'getCachedSymbolData').mockReturnValue({ symbolMap: new Map() } as never);
  handleRecreateViewOrder({ eventName: 'wvReCreateOrder', data, postMessage: () => {} });
  expect(jest.mocked(toast).mock.calls).toEqual([[said]]);
  expect(navigate).not.toHaveBeenCalled();
});
