import { act, screen } from '@testing-library/react-native';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { hidden } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import type { Rebalance } from '../rebalanceBot';
import { CloseRebalanceSheet } from './CloseRebalanceSheet';

jest.mock('@/core/orders/useOrderProfit', () => ({
  useOrderProfit: () => ({ profit: { totalCost: 1000, totalProfit: -25.5 } }),
}));

jest.mock('@/lib/bot-trading/grid/serviceHooks', () => ({ useFeeRate: () => ({ fee: '0.001', error: '' }) }));

test('whoever stops a portfolio is told all that comes back, also rests of coins that have left it', async () => {
  const bot = convertToExchangeOrder(
    changedBot(SERVER_BOTS.SR, {
      quote_total_investment: '1000',
      current_quote_amount: '0.5',
      portfolio: [
        { base: 'BTC', percent: '1', current_base_amount: '0.0125' },
        { base: 'LTC', percent: '0', current_base_amount: '0.02', is_deleted: true },
        { base: 'XRP', percent: '0', current_base_amount: '0', is_deleted: true },
      ],
    }),
  ) as Rebalance;
  openPage(() => <CloseRebalanceSheet bot={bot} onConfirm={() => {}} />);
  // Storage tells what was chosen last.
  await act(async () => {});
  expect(screen.getByText(/973\.52 USDT/, hidden)).toBeTruthy();
  expect(screen.getByText(/0\.0125 BTC \+ 0\.02 LTC \+ 0\.50 USDT/, hidden)).toBeTruthy();
});
