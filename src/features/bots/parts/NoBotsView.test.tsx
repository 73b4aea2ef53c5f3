/*
 * Checks which view `NoBotsView` shows for each answer about ended bots: none, one, or a failed
 * request.
 */
import { screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { openPage } from '@/ui/testing';
import { registerBotKind } from '../kinds';
import { botIds } from '../testIds';
import { NoBotsView } from './NoBotsView';

/**
 * Jest moves `jest.mock` above the imports and lets its factory refer only to outer variables
 * whose names begin with "mock", so the prefix has to stay.
 */
const mockApi = { queryAllBotOrdersV4: jest.fn() };
jest.mock('@/core/market/providerHooks', () => ({ useTradeAPI: () => mockApi }));

const ended = convertToExchangeOrder(SERVER_BOTS.gridV4);

test.each([
  ['has never had one', of({ orders: [] }), botIds.first],
  ['has had one', of({ orders: [ended] }), botIds.none],
  ['may have had one', throwError(() => ({ code: -1 })), botIds.none],
])('whoever %s reads that no bot runs', (_, answer, shown) => {
  // Never settles: the test needs the kind to be registered, not its view to load.
  const load = () => new Promise<never>(() => {});
  registerBotKind({ orders: { grid_v4: { name: 'grid_trading_v3', load } }, forms: {}, lines: {} });
  mockApi.queryAllBotOrdersV4.mockReturnValue(answer);
  openPage(() => <NoBotsView onCreate={() => {}} />);
  // Looks for both views, so the test also fails if the wrong one appears beside the right one.
  expect([botIds.first, botIds.none].filter((id) => screen.queryByTestId(id))).toEqual([shown]);
});
