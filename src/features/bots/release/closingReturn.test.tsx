/*
 * Opens the result page for a closed ETH/BTC grid and reads which return it tells. The choice
 * stored for the grid decides: 'false' shows the percentage that the route brought, 'true' has the
 * return worked out in USDT from mocked prices.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useTickerBatch } from '@/core/market/tickerHooks';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { serverBot } from '@/lib/trade/fixtures';
import { orderOf } from '@/lib/trade/profit/testing';
import { openPage } from '@/ui/testing';
import { botIds } from '../testIds';
import ProfitShareResultPage from './ProfitShareResultPage';

jest.mock('@/core/market/tickerHooks', () => ({
  ...jest.requireActual('@/core/market/tickerHooks'),
  useTickerBatch: jest.fn(),
}));

/**
 * Prices at which the grid below, begun with 60000 dollars, is worth 74100: 32000 + 42000, and 100 that were paid out.
 */
const PRICES = new Map(
  Object.entries({ 'ETH/BTC': 0.06, 'ETH/USDT': 4000, 'BTC/USDT': 70000 }).map(([pair, latest]) => [pair, { latest }]),
);
const data = {
  open_price: '0.05',
  open_quote_price: '60000',
  init_base_amount: '10',
  init_quote_amount: '0.5',
  base_amount: '8',
  quote_amount: '0.6',
  unlock_usdt_amount: '100',
};
const grid = orderOf(serverBot('grid_v4', data, { base: 'ETH', quote: 'BTC' }));
/**
 * Ends with the id of the grid, so the choice belongs to this one bot.
 */
const key = LocalStorageKey.KEY_GRID_SPOT_SWITCH_TO_USDT_AS_QUOTE + grid.id;

beforeEach(() => void jest.useFakeTimers());

/**
 * Stores the choice before the page opens, then lets pending promises settle inside `act`. The
 * label carries the full amount at once, so the count-up needn't be played.
 */
async function celebrate(choice: string, tickers?: typeof PRICES) {
  jest.mocked(useTickerBatch).mockReturnValue(tickers as never);
  await LocalStorageManager.set(key, choice);
  openPage(ProfitShareResultPage, { profitAndQuotes: [['5.5', '%']], order: grid, from: 'closeOrder' });
  await act(async () => {});
  return screen.queryByTestId(botIds.released)?.props.accessibilityLabel;
}

it('tells what a closed grid brought in the coin in which its owner reads it, never before that is known', async () => {
  expect(await celebrate('false')).toBe('5.5 %');
  expect(screen.getByText('Total return, counted in BTC')).toBeTruthy();
  // Without prices nothing may appear, not even the 5.5 % that is counted in BTC.
  expect(await celebrate('true')).toBeUndefined();
  // (74100 - 60000) / 60000 = 0.235, hence 23.50 %.
  expect(await celebrate('true', PRICES)).toBe('23.50 %');
  expect(screen.getByText('Total return, counted in USDT')).toBeTruthy();
});

it('forgets that choice when it is closed', async () => {
  await celebrate('true', PRICES);
  fireEvent.press(screen.getByTestId(botIds.releasedClose));
  await act(async () => {});
  expect(await LocalStorageManager.readItem(key)).toBeNull();
});
