/*
 * Draws the list with a mocked trade API and a mocked market of 2 price and 5 amount decimals, and
 * checks the text of its rows.
 */
import { act, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { of } from 'rxjs';
import { SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { openPage } from '@/ui/testing';
import { botIds } from '../testIds';
import { OrderDetailTransactionList } from './OrderDetailTransactionList';

/**
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with `mock`.
 */
const mockApi = { queryAIPOrTWAPCustomOrdersOnce: jest.fn() };
jest.mock('@/core/market/providerHooks', () => ({ useTradeAPI: () => mockApi }));
jest.mock('@/lib/quotation/symbolHooks', () => ({ useSymbol: () => ({ precision: 2, amount: 5 }) }));

test('the amounts of all trades have the decimals of their market', async () => {
  const trade = (filled_amount: number) => ({
    id: String(filled_amount),
    timestamp: 1,
    exchangeCustomOrder: { avgDealPrice: 60_000, filled_amount },
  });
  mockApi.queryAIPOrTWAPCustomOrdersOnce.mockReturnValue(of([trade(0.0083), trade(0.00833333)]));
  const bot = convertToExchangeOrder(SERVER_BOTS.twap) as BotOrder;
  openPage(() => <OrderDetailTransactionList bot={bot} header={<View />} />);
  await act(async () => {});
  const [first, second] = screen.getAllByTestId(botIds.order);
  // The price 60,000.00 and the amount follow each other without a space. 0.0083 is filled up to
  // 0.00830, and 0.00833333 is cut to 0.00833.
  expect(first).toHaveTextContent(/60,000.000.00830$/);
  expect(second).toHaveTextContent(/60,000.000.00833$/);
});
