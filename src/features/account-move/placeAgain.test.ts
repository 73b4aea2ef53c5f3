import { navigate } from '@/core/navigation/navigate';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { toast } from '@/ui/overlays/toast';
import { earlierOrder, handleRecreateViewOrder } from './placeAgain';

jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));
jest.mock('@/core/navigation/navigate', () => ({ navigate: jest.fn() }));

const record = changedBot(SERVER_BOTS.gridV4, { top: '70000' });
const bot = { id: '5', orderType: 'grid_v4', base: 'BTC', quote: 'USDT' };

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

it('says so when it doesn’t know the type of an earlier bot', () => {
  handleRecreateViewOrder({
    eventName: 'wvReCreateOrder',
    data: { ...bot, orderType: 'moon_grid', originOrderData: {} },
    postMessage: () => {},
  });
  expect(toast).toHaveBeenCalledTimes(1);
  expect(navigate).not.toHaveBeenCalled();
});
