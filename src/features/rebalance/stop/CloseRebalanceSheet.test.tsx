/*
 * Checks the amounts offered when a portfolio is stopped: its worth after the selling fee, or the
 * coins themselves. Profit and fee are mocked with fixed values, while the record goes through the
 * real conversion, so the sums can be followed by hand.
 */
import { act, screen } from '@testing-library/react-native';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { hidden } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import type { Rebalance } from '../rebalanceBot';
import { CloseRebalanceSheet } from './CloseRebalanceSheet';

// The portfolio is worth 1000 - 25.5 = 974.50 USDT in both tests.
jest.mock('@/core/orders/useOrderProfit', () => ({
  useOrderProfit: () => ({ profit: { totalCost: 1000, totalProfit: -25.5 } }),
}));

// The quote coin has no fee, so the sheet must ask with one of the other coins or it can't name an
// amount.
jest.mock('@/lib/bot-trading/grid/serviceHooks', () => ({
  useFeeRate: ({ base }: { base: string }) => ({ fee: base === 'USDT' ? '' : '0.001', error: '' }),
}));

async function open(data: object): Promise<void> {
  const bot = convertToExchangeOrder(changedBot(SERVER_BOTS.SR, data)) as Rebalance;
  openPage(() => <CloseRebalanceSheet bot={bot} onConfirm={() => {}} />);
  // Waits until storage has told the last choice.
  await act(async () => {});
}

test('whoever stops a portfolio is told all that comes back, also rests of coins that have left it', async () => {
  await open({
    quote_total_investment: '1000',
    current_quote_amount: '0.5',
    portfolio: [
      { base: 'BTC', percent: '1', current_base_amount: '0.0125' },
      { base: 'LTC', percent: '0', current_base_amount: '0.02', is_deleted: true },
      { base: 'XRP', percent: '0', current_base_amount: '0', is_deleted: true },
    ],
  });
  // Of 974.50, the 0.50 already in USDT isn't sold. The fee on 974 is 0.974, which leaves 973.526,
  // shown as 973.52.
  expect(screen.getByText(/973\.52 USDT/, hidden)).toBeTruthy();
  // LTC has left the portfolio but a rest of it is returned, while XRP with nothing left isn't
  // named.
  expect(screen.getByText(/0\.0125 BTC \+ 0\.02 LTC \+ 0\.50 USDT/, hidden)).toBeTruthy();
});

test('the quote coin of a portfolio is not sold, and costs no fee', async () => {
  // USDT comes first in the list, so taking simply the first coin for the fee would fail here.
  await open({
    current_quote_amount: '0',
    portfolio: [
      { base: 'USDT', percent: '0.5', current_base_amount: '484.5' },
      { base: 'BTC', percent: '0.5', current_base_amount: '0.0125' },
    ],
  });
  // 490 of the 974.50 USDT are bitcoins, whose sale costs 0.49.
  expect(screen.getByText(/974\.01 USDT/, hidden)).toBeTruthy();
});
