/*
 * Checks which actions `gridMore` offers for recorded server bots and what pressing one does. The
 * store is mocked with just the trade configuration, and the desk with just the parts that the
 * tested path touches, so a new dependency in `gridMore` may need a wider mock here.
 */
import { AppState } from '@/core/store/AppState';
import type { Desk } from '@/features/bots';
import { SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { gridMore } from './gridMore';
import type { PairGrid } from './pairGrid';

test('money can be added to an older grid unless the exchange has switched that off', () => {
  // The mock hands out this same object on each call, so setting the flag further down reaches the
  // next `gridMore` without another mock.
  const tradeConfig: { grid_v3_add_position_disable?: boolean } = {};
  jest.spyOn(AppState, 'getState').mockReturnValue({ tradeConfig } as never);
  const offered = (type: 'gridV3' | 'gridV4') =>
    gridMore(convertToExchangeOrder(SERVER_BOTS[type]) as PairGrid, {} as Desk).map((operation) => operation.type);
  expect(offered('gridV3')).toContain('addPosition');
  tradeConfig.grid_v3_add_position_disable = true;
  expect(offered('gridV3')).not.toContain('addPosition');
  expect(offered('gridV3')).toContain('release');
  expect(offered('gridV4')).toContain('addPosition');
});

test('nobody puts money of their own into a bot that works with the trial fund', () => {
  jest.spyOn(AppState, 'getState').mockReturnValue({ tradeConfig: {} } as never);
  const bot = convertToExchangeOrder(SERVER_BOTS.gridV3) as OrderOf<'gridV3'>;
  const present = jest.fn();
  const desk = { $st: String, sheet: { present } } as unknown as Desk;
  const add = (isTrialFund: boolean) =>
    gridMore({ ...bot, exchangeGridV3Order: { ...bot.exchangeGridV3Order, isTrialFund } }, desk)
      .find(({ type }) => type === 'addPosition')
      ?.run();
  // The trial fund goes first because the mock adds up its calls: none after this press, then
  // exactly one after the other.
  add(true);
  expect(present).not.toHaveBeenCalled();
  add(false);
  expect(present).toHaveBeenCalledTimes(1);
});
