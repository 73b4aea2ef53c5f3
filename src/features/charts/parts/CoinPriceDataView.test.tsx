/*
 * Checks the texts of the price block: the funding line of contracts, the index price, the mark
 * price, and the countdown to the next funding payment. The funding rates come from a mock with
 * fixed values, so the expected percentages can be worked out by hand.
 */
import { screen } from '@testing-library/react-native';
import { of as mockOf } from 'rxjs';
import { fundingCountdown } from '@/core/market/fundingHooks';
import { testSymbol } from '@/core/market/testMarkets';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { openPage } from '@/ui/testing';
import { chartIds } from '../testIds';
import { CoinPriceDataView } from './CoinPriceDataView';

// Jest lifts this call above the imports, and its factory may use outside variables if their names
// begin with `mock`; hence `of` is imported as `mockOf`.
jest.mock('@/lib/quotation/fundingRates', () => {
  const rates = (list: Record<string, string>) =>
    mockOf(Object.entries(list).map(([symbol, last_funding_fee_rate]) => ({ symbol, last_funding_fee_rate })));
  return {
    FundingRatePublish$: rates({ 'ETH/USDT': '0.0002', 'BTC/USDT': '-0.000125' }),
    CMFundingRatePublish$: rates({ 'BTC/USD': '0.0003' }),
  };
});

const show = (symbol: SymbolRecord, indexPrice?: string) =>
  openPage(() => <CoinPriceDataView symbol={symbol} indexPrice={indexPrice} />);

// Rates are fractions shown as percentages with four decimals: -0.000125 becomes -0.0125%, and
// 0.0003 becomes 0.0300%. XRP has no rate in the mock and has to show dashes.
test.each([
  ['BTC.SWAP/USDT', /: -0.0125% \/ 0\d:\d\d:\d\d$/],
  ['BTC.CMSWAP/BTC', /: 0.0300% \/ /],
  ['XRP.SWAP/USDT', /: -- \/ /],
])('the contract %s shows what its holders pay each other next', async (name, text) => {
  show(testSymbol(name, { isSpot: false, baseDisplay: name.split('.')[0] }));
  expect(await screen.findByTestId(chartIds.funding)).toHaveTextContent(text);
});

test('a market has an index price where somebody asks for it, and none is not 0', () => {
  // Unmounts after reading, so that each call finds its own page alone. The optional chaining
  // turns a missing element into undefined, which differs from the dashes of an empty price.
  const said = (indexPrice?: string) => {
    const { unmount } = show(testSymbol('BTC/USDT'), indexPrice);
    const text = screen.queryByTestId(chartIds.indexPrice)?.props.children.join('');
    unmount();
    return text;
  };
  // The third decimal is cut off, not rounded: 64000.129 gives .12, where rounding would give .13.
  expect(said('64000.129')).toMatch(/64,000.12 USD$/);
  expect(said('')).toMatch(/--$/);
  expect(said()).toBeUndefined();
});

test('a mark price stands where the gain would', () => {
  openPage(() => <CoinPriceDataView symbol={testSymbol('BTC/USDT')} markPrice={{ price: '64000.1', quote: 'USDT' }} />);
  expect(screen.getByTestId(chartIds.gain)).toHaveTextContent(/ 64,000.10 USDT$/);
});

// Times are in milliseconds, so 90,000 is 1:30. Once the payment time has passed, the countdown
// runs to the next multiple of eight hours: 28,800,000 - 3,690,000 = 25,110,000, which is
// 06:58:30. Without a payment time the same rule gives the full eight hours at time 0.
test.each([
  [90_000, 0, '00:01:30'],
  [90_000, 90_000 + 3_600_000, '06:58:30'],
  [undefined, 0, '08:00:00'],
])('with the next payment at %s the time %i has %s left', (next, time, left) => {
  expect(fundingCountdown(next, time)).toBe(left);
});
