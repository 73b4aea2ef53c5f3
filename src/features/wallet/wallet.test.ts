/*
 * Tests the wallet's calculations without drawing anything: which coins are listed and in what
 * order, how stakes and other products add to them, shares of the total, dollar texts, the total's
 * font size, and what can be done with a coin. Small builders make partial balances and markets,
 * cast to the full types, so a function that starts to read another field needs that field added
 * here. Amounts are strings, as in the app's own data.
 */
import type { BalanceOverview } from '@/core/balances/balanceHooks';
import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { dollarAmount } from '@/ui/numbers/dollarAmount';
import { coinActions } from './coinActions';
import { marketsOf, shareOf, shareTotal, walletRows } from './coinRows';
import { fittingSize } from './parts/TotalBalance';

/**
 * The fixed totals add up to 100.04, which the tests of shares below rely on.
 */
const overview = (coins: [base: string, quantity: string, USD?: string][], debt = '0', futures = '0') =>
  ({
    trade: { balances: coins.map(([base, quantity, USD]) => ({ base, quantity, USD })) },
    debt: { totalUSD: debt, balances: [] },
    swap: { totalUSD: futures, balances: [] },
    total: { tradeTotalInUSD: '90', financeTotalInUSD: '10.04' },
  }) as unknown as BalanceOverview;

const nothingStaked = () => undefined;

// A is worth exactly 10 and stays, while B at 9.99 goes. E has no known worth and C is negative,
// so neither counts as small. D has no quantity and is missing from both lists. E stands between
// the positive worths and the negative one.
test('small balances can be hidden, what is owed or has no known price never, and empty coins are no coins', () => {
  const balances = overview([
    ['A', '1', '10'],
    ['B', '1', '9.99'],
    ['C', '-2', '-12'],
    ['D', '0', '0'],
    ['E', '1'],
  ]);
  const shown = (hidesSmall: boolean) => walletRows(balances, nothingStaked, hidesSmall).map(({ base }) => base);
  expect(shown(true)).toEqual(['A', 'E', 'C']);
  expect(shown(false)).toEqual(['A', 'B', 'E', 'C']);
});

/** A spot account with a coin, and more of it elsewhere. */
const owning = (coin: object, elsewhere: object = {}) =>
  ({ trade: { balances: [coin] }, total: {}, ...elsewhere }) as unknown as BalanceOverview;

test('what is staked counts with its coin, in amount and worth, before small balances are hidden', () => {
  const row = { base: 'ETH', baseDisplay: 'ETH', fullName: 'Ethereum', quantity: '0.1', available: '0.1', frozen: '0' };
  const priced = { ...row, USD: '300', USDPrice: 3000 };
  const staked = () => ({ amount: '0.2', data: [] });
  // The stake of 0.2 is added to the quantity and to the frozen part: 0.1 + 0.2 gives exactly
  // "0.3", which plain floating-point addition would not, and 0.3 * 3000 gives 900.
  expect(walletRows(owning(priced), staked, true)).toEqual([{ ...priced, quantity: '0.3', frozen: '0.2', USD: '900' }]);
  // Without a price the worth stays undefined, and the coin is listed even though small balances
  // are hidden.
  expect(walletRows(owning(row), staked, true)[0]?.USD).toBeUndefined();
  expect(walletRows(owning(priced), nothingStaked, true)).toEqual([priced]);
  const allStaked = { ...priced, quantity: '0', available: '0', USD: '0' };
  expect(walletRows(owning(allStaked), staked, true)).toMatchObject([{ quantity: '0.2', USD: '600' }]);
  const unknown = () => 'unknown' as const;
  // A stake that isn't known makes the whole amount unknown, but what is available stays. With
  // nothing in the spot account, as in the next check, there is no row at all.
  expect(walletRows(owning(priced), unknown, true)).toMatchObject([{ quantity: undefined, available: '0.1' }]);
  expect(walletRows(owning(allStaked), unknown, false)).toEqual([]);
});

// Both stakes are worth less than 10 dollars at a price of 3000: 3 and 6. The first consists
// wholly of unclaimed rewards, 0.001 of 0.001, and stays listed in spite of its size.
test.each([
  ['its rewards alone, which are listed', '0.001', ['ETH']],
  ['the rest of the stake, too, which is hidden', '0.002', []],
])('a small balance in staking can be %s', (_, amount, shown) => {
  const coin = { base: 'ETH', baseDisplay: 'ETH', quantity: '0', frozen: '0', USD: '0', USDPrice: 3000 };
  const staked = () => ({ amount, data: [{ amount, unclaimed: '0.001' }] });
  expect(walletRows(owning(coin), staked, true).map(({ base }) => base)).toEqual(shown);
});

test('what lies in the arbitrage fund and other products counts with its coin, as in the total', () => {
  const coin = { base: 'USDT', quantity: '100', available: '90', frozen: '10', USD: '100', USDPrice: 1 };
  const inside = (balanceType: string, quantity: string, base = 'USDT') => ({
    balances: [{ base, balanceType, quantity }],
  });
  const balances = owning(
    { ...coin, balanceType: 'TRADE' },
    {
      deposit: inside('DEPOSIT', '50.5'),
      dual: inside('DUAL', '20'),
      // The same money, told once more by the product that it was invested through.
      dualAuto: inside('DUAL_AUTO', '20'),
      swap: inside('SWAP', '7', 'BTC'),
    },
  );
  // 100 + 50.5 + 20 is 170.5, and the frozen 10 grows by the same 70.5 to 80.5. Counting
  // `dualAuto` too would give 190.5.
  expect(walletRows(balances, nothingStaked, true)).toMatchObject([
    { ...coin, quantity: '170.5', frozen: '80.5', USD: '170.5' },
    // The spot account has never had this coin.
    { base: 'BTC', quantity: '7', frozen: '7', available: '0' },
  ]);
});

test('the most valuable coin stands first, wherever it lies', () => {
  const coin = (base: string, quantity: string, USD: string, USDPrice: number) => {
    return { base, baseDisplay: base, quantity, frozen: '0', available: quantity, USD, USDPrice };
  };
  const balances = {
    trade: { balances: [coin('USD', '500', '500', 1), coin('SOL', '0', '0', 150)] },
    swap: { balances: [{ ...coin('BTC', '0.01', '600', 60_000), balanceType: 'SWAP' }] },
    total: {},
  } as unknown as BalanceOverview;
  const staked = (name: string) => (name === 'SOL' ? { amount: '10', data: [] } : undefined);
  // Sorting has to come after the stakes are added: SOL has nothing in the spot account, but 10
  // staked at 150 make 1500, ahead of 600 and 500.
  expect(walletRows(balances, staked, false).map(({ base }) => base)).toEqual(['SOL', 'BTC', 'USD']);
});

test('shares are taken of everything, borrowed coins included; without a total there is none', () => {
  expect(shareTotal(overview([]))).toBe('100.0');
  // Debt counts by its size, not its sign: 90 + 10.04 + 20 + 5 is 125.04, given with one decimal.
  expect(shareTotal(overview([], '-20', '5'))).toBe('125.0');
  expect(shareTotal({ ...overview([]), total: {} })).toBeUndefined();
  // 12.345 becomes 12.34 and not 12.35, a share above the total stops at 100.0%, and zero of zero
  // is 0.00% instead of a failed division.
  expect([shareOf('12.345', '100'), shareOf('130', '100'), shareOf('0', '0'), shareOf('1', undefined)]).toEqual([
    '12.34%',
    '100.0%',
    '0.00%',
    undefined,
  ]);
});

test('dollars stand behind their sign and never look like more than they are', () => {
  // The third decimal is dropped: .567 becomes .56, where usual rounding would give .57.
  expect(dollarAmount('-1234.567')).toBe('-$1,234.56');
  expect(dollarAmount(undefined)).toBe('--');
});

// The first total would come to 66 and is held at the largest size, 32. The last would come to
// about 5.7 and is raised to the smallest, 12.
test.each([
  ['0', 220, 32],
  ['56789.12', 220, 29.3],
  ['123456789012.34', 90, 12],
])('a total of %s in %i points is %f high', (total, width, size) => {
  expect(fittingSize(total, width)).toBeCloseTo(size, 1);
});

const market = (base: string, quote: string, isLeverage = false) => ({ base, quote, isLeverage }) as SymbolRecord;
const allSymbols = [
  market('BTC', 'USD'),
  market('BTC', 'USDT'),
  market('BTC3L', 'USD', true),
  market('USDT', 'USD'),
  market('ETH', 'BTC'),
  market('ETH', 'HUSD'),
];
/**
 * List and map hold the same records, the map under keys such as "BTC_USDT".
 */
const markets: SymbolData = {
  allSymbols,
  symbolMap: new Map(allSymbols.map((each) => [`${each.base}_${each.quote}`, each])),
  quotes: [],
};

// The leveraged BTC3L can't be bought here but can be sold. ETH has markets against BTC and HUSD
// alone, and gets neither trade nor conversion. USD is the one with a withdrawal, and can't be
// sent or received.
test.each([
  ['BTC', 'buy sell convert receive send deposit frozen'],
  ['BTC3L', 'sell convert receive send deposit frozen'],
  ['ETH', 'receive send deposit frozen'],
  ['USD', 'convert deposit withdraw frozen'],
])('what can be done with %s: %s', (base, names) => {
  const actions = coinActions({ base, baseDisplay: base, fullName: base }, markets, () => {});
  expect(actions.map(({ name }) => name).join(' ')).toBe(names);
});

test('a coin is traded on its own markets, the dollar coin of others also on theirs', () => {
  const count = (coin: string) => marketsOf(coin, markets).length;
  // BTC counts its two markets as base, not the one where ETH is priced in it. HUSD counts the
  // market that it prices, while USD gets 0 although it prices three.
  expect([count('BTC'), count('USDT'), count('HUSD'), count('USD')]).toEqual([2, 0, 1, 0]);
});
