/** @jest-environment node */
import { renderHook, waitFor } from '@testing-library/react-native/pure';
import {
  useBorrowingGrid,
  useFirstGrid,
  useFutureGrid,
  useLeverageRates,
} from '@/lib/bot-trading/olderForms/olderFormHooks';
import { $st, GRID_FORM } from '@/lib/bot-trading/testing';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { useSandbox } from './sandboxApp';

const market = ExchangeID.VURUDUZ2;
const tradeAPI = createTradeAPI({ market, cloudKeyId: '' });
const services = { market, tradeAPI, $st };
/**
 * With moved at 'text' the typed 100 is the sum, and the slider stays at 0.
 */
const amount = { moved: 'text', text: '100', slider: 0 } as const;
/**
 * The three tests share these values: a range of 10 % to either side of the current price, 54000
 * to 66000 around 60000.
 */
const form = { ...GRID_FORM, top: '66000', bottom: '54000', currentPrice: '60000', amount };

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  await useSandbox(sandbox, { USDT: '1000' });
  SymbolDataProvider.spot.start();
  // The exchange's price is the form's currentPrice, so both agree on where the grid starts.
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '60000' });
});
afterAll(() => {
  SymbolDataProvider.stop();
  sandbox.close();
});

/**
 * Renders a hook and repeats the expectations until they hold, since the hooks fill in their
 * values as answers arrive. The callback may run many times, so it must change nothing.
 */
async function draw<T>(hook: () => T, expected: (shown: T) => void): Promise<void> {
  const { result, unmount } = renderHook(hook);
  try {
    await waitFor(() => expected(result.current));
  } finally {
    // Also runs when the expectations never hold, so no hook outlives its test.
    unmount();
  }
}

it('a grid with borrowed coins tells what the loan costs and what is left to borrow: nothing, here', async () => {
  // Both hooks run in one render, so the expectations see one consistent pair of results.
  await draw(
    () => ({
      rates: useLeverageRates(BTC_USDT, tradeAPI),
      grid: useBorrowingGrid({ ...form, botType: 'leverage_grid', leverageRate: 3 }, services),
    }),
    ({ rates, grid }) => {
      expect(rates).toEqual([]);
      // The own share is the sum divided by the leverage: 100 / 3 = 33.33…, rounded up to 33.34.
      expect(grid).toMatchObject({ debtCoin: 'USDT', debtRemoteAvailable: '0', earnInvest: '33.34', feeError: '' });
      expect(grid.debtRate).toMatch(/^0\.\d+%$/);
      expect(Number(grid.liquidationPrice)).toBeGreaterThan(30_000);
    },
  );
});

it('a grid with contracts has its fee, its funding rate and its limits', async () => {
  // Only base and symbol differ from the spot record; the other fields are taken over.
  const symbol = { ...BTC_USDT, base: 'BTC.PERP', symbol: 'BTC.PERP/USDT' };
  const contracts = { ...form, symbol, botType: 'future_grid', market: ExchangeID.ROZARID, leverageRate: 3 } as const;
  await draw(
    () => useFutureGrid(contracts, services),
    (grid) => {
      expect(grid).toMatchObject({ fee: '0.0006', maxLeverageRate: 20 });
      expect(grid.fundingRate).toMatch(/^-?\d.*%$/);
      expect(Number(grid.liquidationPrice)).toBeGreaterThan(30_000);
    },
  );
});

it('a grid of the first kind tells what it needs of each coin', async () => {
  const first = { ...form, count: '11', perVolume: '0.001', fee: '0.001' };
  // No BTC is at hand, so what the grid needs is told in USDT alone.
  await draw(
    () => useFirstGrid(first, { baseAvailable: '0', quoteAvailable: '1000' }, services),
    (grid) => {
      expect(grid).toMatchObject({ supportStopLost: true, emptyErrors: [], required: { isLoading: false, error: '' } });
      expect(grid.required.required).toMatch(/^= \d+.* USDT$/);
      // The request has names of its own: top becomes high, perVolume becomes amount and fee
      // becomes feeRate.
      expect(grid.getCreateOrderRequest()).toMatchObject({ high: '66000', amount: '0.001', feeRate: '0.001' });
    },
  );
});
