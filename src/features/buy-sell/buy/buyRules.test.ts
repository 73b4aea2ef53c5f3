/*
 * Checks the pure rules behind buying and selling: the limits of a purchase, the ranking of
 * sellers, the names of coins, and the lists of coins to sell or swap. The functions get plain
 * data and no screen is drawn. The balances are shared by the last two tests, so a change to them
 * moves the expected orders of both.
 */
import { formatWith, type Translate } from '@/core/i18n/translate';
import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { isFound, namedCoin } from '../assets/coinNames';
import { sellableAssets } from '../assets/sellableAssets';
import {
  type ComparisonDirection,
  comparedDeal,
  OWN_NAME,
  type OwnFigures,
  ownFigures,
  rankSellers,
} from '../comparison/quotations';
import { swappableCoins } from '../shortfall/swappableCoins';
import { mostToSpend, purchaseError } from './limits';

/**
 * Formats with an empty message table, so the cases can compare whole English sentences, including
 * grouped numbers such as 300,000.
 */
const $st: Translate = (key, values) => formatWith({ locale: 'en', message: {} }, key, values);

describe('a purchase', () => {
  // The balance has a fraction of a cent on purpose: 120.129 must let 120.12 pass and refuse
  // 120.13.
  const limits = { min: '5', available: '120.129', book: '300000' };

  // Bounds are inclusive: 5 passes and 4.99 doesn't. An empty amount is no error, and a bound that
  // is absent isn't checked, so 9000 passes with only a minimum. In the case of 3000 the amount
  // equals max, yet the lower left of 800 still refuses it.
  it.each([
    ['', limits, undefined],
    ['4.99', limits, 'Enter at least 5 USD.'],
    ['5', limits, undefined],
    ['120.13', limits, 'Your balance is too low. Use less or add dollars.'],
    ['120.12', limits, undefined],
    ['300000.01', { ...limits, available: '900000' }, 'You can buy for up to 300,000 USD at once.'],
    ['5000.01', { min: '5', max: '5000' }, 'Enter up to 5,000 USD.'],
    ['3000', { min: '10', max: '3000', left: '800' }, 'You can pay up to $800 by card right now.'],
    ['9000', { min: '5' }, undefined],
  ])('of %s dollars within %j', (amount, bounds, error) => {
    expect(purchaseError(amount, bounds, $st)).toBe(error);
  });

  // The lower of balance and book counts: 120.129 is cut down to 120.12, and a book of 100 gives
  // 100. With neither known the result is undefined, not zero.
  it('takes all that there is, in whole cents, and nothing that isn’t known', () => {
    expect([mostToSpend(limits), mostToSpend({ ...limits, book: '100' }), mostToSpend({ min: '5' })]).toEqual([
      '120.12',
      '100',
      undefined,
    ]);
  });
});

describe('the comparison', () => {
  const row = (id: string, price?: number, totalAmount?: number) => ({
    id,
    icon: '',
    quotation: { price, totalAmount },
  });
  // The second row would win BUY with its price of 1 and SELL_COIN with its total of 999. The
  // ranking has to leave it out, which is why four sellers remain of five rows. Mute has no usable
  // figures and must come last.
  const rows = [
    row('Far', 110, 90),
    row('Coinbase One', 1, 999),
    row('Mute', 0, 0),
    row(OWN_NAME, 100, 100),
    row('Near', 101, 99),
  ];

  // The numbers are rounded percentages behind the best. BUY ranks by the lowest price: at 104
  // against 101 the app is 3 behind. SELL_COIN ranks by the highest total: 95 against 99 gives -4.
  // SELL ranks by the lowest total, the coins given up: 99 against 90 gives -10, and 100 gives
  // -11.
  it.each<[dir: ComparisonDirection, own: OwnFigures, order: (string | number)[]]>([
    ['BUY', {}, [OWN_NAME, 0, 'Near', 1, 'Far', 10]],
    // The app's own price is the one that its form shows, not what the service has heard.
    ['BUY', { price: '104' }, ['Near', 0, OWN_NAME, 3, 'Far', 9]],
    ['SELL_COIN', { total: '95' }, ['Near', 0, OWN_NAME, -4, 'Far', -9]],
    ['SELL', {}, ['Far', 0, 'Near', -10, OWN_NAME, -11]],
  ])('of %s with the own figures %j', (dir, own, order) => {
    const sellers = rankSellers(rows, dir, own);
    // A missing distance becomes NaN, which equals none of the expected numbers, so a seller
    // without figures among the first three fails the test.
    expect(sellers.slice(0, 3).flatMap(({ name, behind = Number.NaN }) => [name, Math.round(behind)])).toEqual(order);
    expect(sellers[3]).toMatchObject({ name: 'Mute', behind: undefined, isBest: false });
    expect(sellers).toHaveLength(4);
  });

  it('is of 100 dollars until something is typed, and knows all that the app wants or gives', () => {
    const total = (amount: string, dir: ComparisonDirection) => {
      const deal = comparedDeal({ coin: 'ETH', amount, dir });
      return [deal.dir, String(ownFigures(deal, '4000').total)];
    };
    // With nothing typed, the deal is of 100 dollars: 100 / 4000 = 0.025 coins. Selling then
    // changes from SELL_COIN to SELL, since the amount is in dollars. Two typed coins bring 2 ×
    // 4000 = 8000.
    expect([total('', 'BUY'), total('', 'SELL_COIN'), total('2', 'SELL_COIN')]).toEqual([
      ['BUY', '0.025'],
      ['SELL', '0.025'],
      ['SELL_COIN', '8000'],
    ]);
    expect(ownFigures({ coin: 'ETH', amount: '1', dir: 'BUY' }, undefined)).toEqual({});
  });
});

const balance = (base: string, available: string, USDPrice?: number) => ({ base, available, USDPrice, fullName: base });
/**
 * Worth in dollars: USDT 500, DOGE 900, BTC 600. NEW has no price, so its worth is unknown.
 */
const BALANCES = [
  balance('USDT', '500', 1),
  balance('DOGE', '9000', 0.1),
  balance('BTC', '0.01', 60_000),
  balance('NEW', '5'),
];

// The third value must find the coin whatever its case or outer spaces, and the fourth must not.
// In the first two rows the fourth is the coin's internal code, which a search by people shouldn't
// match.
it.each([
  ['BTC3M', 'BTC3S', 'btc3s', 'btc3m'],
  ['BTC3P', 'BTC3L', ' BTC3L', 'btc3p'],
  ['MBTC', 'mBTC', 'mbtc', 'btcm'],
  ['INCH', '1INCH', '1inch', '2inch'],
])('%s is %s to people, also when they search it', (coin, name, typed, other) => {
  const named = namedCoin(coin);
  expect(named).toEqual({ coin, name, fullName: name });
  expect([typed, other, ''].map((text) => isFound(named, text))).toEqual([true, false, true]);
});

// The short list leaves out ETH, which has no balance, and puts BTC and USDT ahead of DOGE
// although DOGE is worth more. The full list goes by worth, 900, 600, 500, with the coins of no
// known worth at the end.
it('lists what can be sold, the usual coins first, or all coins by their worth', () => {
  const coins = ['ETH', 'NEW', 'DOGE', 'USDT', 'BTC'].map((coin) => namedCoin(coin));
  const names = (showAll: boolean) => sellableAssets(coins, BALANCES, showAll).map(({ coin }) => coin);
  expect([names(false), names(true)]).toEqual([
    ['BTC', 'USDT', 'DOGE', 'NEW'],
    ['DOGE', 'BTC', 'USDT', 'ETH', 'NEW'],
  ]);
});

// Each coin left out fails one condition: BTC3L is worth 500 but its market is leveraged, XRP is
// worth exactly 10 and not over it, and LUNA is worth 891 but has no market.
it('offers for a coin that is missing whatever is worth over 10 dollars and has a market with it', () => {
  const market = (base: string, isLeverage = false) =>
    [`${base}_USDT`, { base, quote: 'USDT', isLeverage } as SymbolRecord] as const;
  const markets = { symbolMap: new Map([market('BTC'), market('DOGE'), market('BTC3L', true), market('XRP')]) };
  const more = [...BALANCES, balance('BTC3L', '100', 5), balance('XRP', '20', 0.5), balance('LUNA', '99', 9)];
  const found = swappableCoins(more, 'USDT', markets as unknown as SymbolData);
  expect(found.map(({ market: { base } }) => base)).toEqual(['DOGE', 'BTC']);
});
