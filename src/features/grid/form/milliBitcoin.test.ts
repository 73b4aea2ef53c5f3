/*
 * Checks when a user may trade mBTC in place of BTC, and how the parameters of a grid are
 * converted for it. `choosePair` finds the pair in the mocked symbol cache and asks through the
 * mocked `SelectorSheet`; `inMilliBitcoin` then converts the figures. The defaults lead to the
 * question, so each case in the table changes one thing that prevents it.
 */
import { of } from 'rxjs';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { AppState } from '@/core/store/AppState';
import { type GridForm, gridUserParams, rangeFigures } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { $st, GRID_FORM } from '@/lib/bot-trading/testing';
import { installTestDependency } from '@/lib/common/testing';
import { SelectorSheet } from '@/ui/sheets/SelectorSheet';
import { StackSheetContextInterfaceDefault as sheet } from '@/ui/sheets/StackBottomSheet';
import { choosePair, inMilliBitcoin } from './milliBitcoin';

jest.mock('@/ui/sheets/SelectorSheet', () => ({ SelectorSheet: jest.fn() }));

const MILLI = { ...GRID_FORM.symbol, symbol: 'MBTC/USDT', base: 'MBTC', baseDisplay: 'mBTC', precision: 4 };
const answer = jest.mocked(SelectorSheet);
let vipLevel: string;

beforeEach(() => {
  installTestDependency();
  vipLevel = 'vip0';
  answer.mockReset();
  answer.mockReturnValue(of('mBTC'));
  // The level is read at the time of the call, so a test can still set `vipLevel` after this
  // setup.
  jest.spyOn(AppState, 'getState').mockImplementation(() => ({ accountInfo: { membership: { vipLevel } } }) as never);
  const symbols = { symbolMap: new Map([['MBTC_USDT', MILLI]]) } as never;
  jest.spyOn(ExchangeSymbolCache.spot, 'getCachedSymbolData').mockReturnValue(symbols);
});

function paramsOf(change: Partial<GridForm> = {}) {
  // `grid_v3` is the default because nobody is asked about a `grid_v4`.
  const form: GridForm = { ...GRID_FORM, botType: 'grid_v3', ...change };
  const fee = { fee: '0.001', error: '' };
  return gridUserParams(form, { fee, minInvest: '50' }, rangeFigures(form, fee.fee, 2));
}

const amount = (text: string) => ({ moved: 'text' as const, text, slider: 0 });

test('a small bitcoin grid can trade thousandths of a bitcoin instead', async () => {
  const params = paramsOf({ stopLostPrice: '90' });
  expect(await choosePair(params, { $st, sheet })).toBe(MILLI);
  // Prices are divided by 1000, so 90 becomes 0.09. The investment is in USDT and stays 1000, and
  // a trigger that isn't set stays undefined.
  expect(inMilliBitcoin(params, MILLI)).toMatchObject({
    symbol: MILLI,
    bottom: '0.1',
    top: '0.2',
    stopLostPrice: '0.09',
    triggerPrice: undefined,
    invest: '1000',
  });
  // `'BTC'` keeps the pair of the grid, while a sheet without an answer gives undefined, so the
  // caller can tell the two apart.
  answer.mockReturnValue(of('BTC'));
  expect(await choosePair(params, { $st, sheet })).toBe(params.symbol);
  answer.mockReturnValue(of(undefined));
  expect(await choosePair(params, { $st, sheet })).toBeUndefined();
});

// An investment of 3000 is too large for the question, unlike the 1000 above. A top of 50 lies
// below the bottom of 100.
test.each<[string, Partial<GridForm>, string?]>([
  ['a grid of today', { botType: 'grid_v4' }],
  ['a large one', { amount: amount('3000') }],
  ['one that takes both coins', { useAllCoins: true }],
  ['one that is not filled in', { top: '' }],
  ['one that would be refused', { top: '50' }],
  ['that of a market maker', {}, 'mm'],
])('nobody is asked about %s', async (_, change, level = 'vip0') => {
  vipLevel = level;
  const params = paramsOf(change);
  expect(await choosePair(params, { $st, sheet })).toBe(params.symbol);
  expect(answer).not.toHaveBeenCalled();
});
