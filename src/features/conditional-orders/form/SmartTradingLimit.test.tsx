/*
 * Checks that the limit form creates a smart trade only when the current price is known. The
 * market figures are mocked, so that the price is the one thing that differs between the cases.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { followedSmartTrade } from './followed';
import { SmartTradingLimit } from './SmartTradingLimit';
import { useMarketFigures } from './useMarketFigures';

jest.mock('./useMarketFigures', () => ({ useMarketFigures: jest.fn() }));

beforeEach(() => jest.useFakeTimers());
afterEach(settle);

test.each([
  ['', 0],
  ['100', 1],
])('at the current price "%s", a press creates %i smart trades', (latest, count) => {
  const balances = { baseAvailable: '0', quoteAvailable: '1000', baseTotalBalance: '0' };
  jest.mocked(useMarketFigures).mockReturnValue({ ...balances, latest });
  // The promise never settles, so the test ends with the attempt still open and nothing that
  // follows a created bot runs.
  const createBot = jest.fn(() => new Promise<never>(() => {}));
  const host = { page: 'smart_trade', symbol: BTC_USDT, options: {}, tradeAPI: publicTradeAPI, createBot };
  // Valid in every other respect: 90 < 99 < 120, and 1 at a price of 99 costs less than the 1000
  // available.
  const first = { ...followedSmartTrade(), price: '99', trigger: '120', stopLoss: '90', amount: '1' };
  openPage(() => <SmartTradingLimit {...host} first={first} onSelectLimit={() => {}} />);
  fireEvent.press(screen.getByRole('button', { name: 'Create bot' }));
  expect(createBot).toHaveBeenCalledTimes(count);
});
