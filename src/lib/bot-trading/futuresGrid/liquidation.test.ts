/*
 * Pins the walk that finds a grid's liquidation price, the texts made from that price, and the
 * limit above which a closing order counts as large. The walk's cases spread small changes over
 * one base grid and mostly use a linear rule, so expected prices can be worked out by hand. Cases
 * that go through the tiered rule cover the real formula.
 */
import { changedBot, SERVER_BOTS } from '../../trade/fixtures';
import { orderOf } from '../../trade/profit/testing';
import { GridFuturesTrend } from '../../trade/wireBotSettings';
import { $st } from '../testing';
import {
  calculateGridLiquidationPrice,
  checkGridFuturesExceedingCloseOrderBV,
  DEFAULT_GRID_FUTURES_CLOSE_ORDER_BIG_VOLUME_CONFIG,
  liquidationBy,
  normalizeLiqPrice,
  processLiquiPriceDisplay,
  type WalkedGrid,
} from './liquidation';

/** A grid with prices at 90, 95, 100, 105 and 110, and one coin for each. Its margin can be lost to the last cent. */
const GRID: WalkedGrid = {
  top: '110',
  bottom: '90',
  row: 5,
  gridType: 'arithmetic',
  currentPrice: '100',
  perVolume: '1',
  trend: 'long',
  feeRate: '0',
  assets: '30',
  avgPrice: '100',
  // Linear rule without a maintenance share: two coins at 100 with 30 of margin give 100 - 30 / 2
  // = 85.
  calculateLiquidation: (volume, avgPrice, trend, assets, fees) => {
    // The walk skips zero units, so the volume divided by here isn't 0.
    const lost = (Number(assets) - Number(fees)) / Number(volume);
    return trend === GridFuturesTrend.long ? Number(avgPrice) - lost : Number(avgPrice) + lost;
  },
};

// A long grid walks its levels downwards, and 100 has index 2 there, hence two coins at the start.
// With assets of 10.5 they give 94.75, below the next level 95, so that order fills; three coins
// then give 98.33 - 3.5 = 94.83, above 90, and the walk stops. With two rows, 100 lies midway and
// the later level wins: one coin, (100 - 30) / 0.99.
test.each([
  // Two coins at 100 and one each at 95 and 90.
  ['after all orders have filled', {}, '88.75'],
  ['before the second order fills', { assets: '10.5' }, '94.83'],
  ['before any order fills', { assets: '9' }, '95.5'],
  ['sooner with fees', { feeRate: '0.1' }, '91.5'],
  ['of a short grid, above', { trend: 'short', baseAmount: '-3' }, '110'],
  ['of a grid that has opened nothing yet', { currentPrice: '111' }, '90'],
  ['of a grid that holds nothing at the middle price', { baseAmount: '0' }, '90'],
  [
    'by the exchange’s rule',
    { row: 2, calculateLiquidation: liquidationBy([{ from: 0, ratio: '0.01', deduction: 0 }]) },
    '70.7',
  ],
  ['never, where the margin covers all', { assets: '1000', calculateLiquidation: () => undefined }, ''],
  ['without a range', { row: 1 }, ''],
  ['with too many prices', { row: 1_000_000_000 }, ''],
  ['without an amount', { perVolume: '0' }, ''],
] as const)('a position is closed by force %s', (_name, change, price) => {
  // Cutting to two decimals makes recurring results comparable; an empty answer skips this and
  // stays empty.
  const found = calculateGridLiquidationPrice({ ...GRID, ...change });
  expect(found && String(Math.floor(Number(found) * 100) / 100)).toBe(price);
});

// Six units are held at 60000 and six more fill from 59000 down to 54000, so 13 levels make 12
// orders.
test('the estimate is the exchange’s own price: what 12 orders of 0.00711 need of 1000 USDT', () => {
  const price = calculateGridLiquidationPrice({
    ...GRID,
    top: '66000',
    bottom: '54000',
    row: 13,
    currentPrice: '60000',
    avgPrice: '60000',
    perVolume: '0.00711',
    feeRate: '0.0002',
    // 1000 USDT less the fee of the first six orders.
    assets: '998.46424',
    calculateLiquidation: liquidationBy([{ from: 0, ratio: '0.005', deduction: 0 }]),
  });
  // (4969.89 - 998.46424 + 0.481842) / (0.08532 × 0.995)
  expect(processLiquiPriceDisplay('long', undefined, price, 2)).toBe('46787.01');
});

// '0' is a non-empty text and gets the label, while an empty text becomes dashes.
test('a liquidation price is shown a little nearer than it is, and none is no 0', () => {
  expect(processLiquiPriceDisplay('long', '129.999', '80.001', 2)).toBe('80.01');
  expect(processLiquiPriceDisplay('short', '129.999', '80.001', 2)).toBe('129.99');
  expect(processLiquiPriceDisplay('short', undefined, '80.001', 2)).toBe('');
  expect([
    normalizeLiqPrice($st, '0'),
    normalizeLiqPrice($st, '', 'USDT'),
    normalizeLiqPrice($st, '80', 'USDT'),
  ]).toEqual(['gf_safe_label', '-- USDT', '80 USDT']);
});

// The limit itself isn't large: 10 × 100,000 equals BTC's 1,000,000. DOGE has no entry and falls
// back to DEFAULT.
test.each([
  ['BTC.PERP', '-12', 90_000, true],
  ['BTC.PERP', '10', 100_000, false],
  ['DOGE.PERP', '-1000001', 0.1, true],
  ['DOGE.PERP', '1000000', 0.1, false],
] as const)('closing %2$s %1$s at %3$s moves the price: %4$s', (base, position, latest, isLarge) => {
  const grid = (quote: string) => orderOf(changedBot(SERVER_BOTS.gridV4Futures, { position }, { base, quote }));
  const limits = DEFAULT_GRID_FUTURES_CLOSE_ORDER_BIG_VOLUME_CONFIG;
  expect(checkGridFuturesExceedingCloseOrderBV(grid('USDT'), true, limits, { latest }, undefined)).toBe(isLarge);
  const inBitcoin = { latest: latest / 50_000 };
  // Without the quote coin's price the answer is false, even for rows above the limit.
  expect(checkGridFuturesExceedingCloseOrderBV(grid('BTC'), false, limits, inBitcoin, undefined)).toBe(false);
  // For the first row, 12 × 1.8 × 50,000 = 1,080,000.
  expect(checkGridFuturesExceedingCloseOrderBV(grid('BTC'), false, limits, inBitcoin, { latest: 50_000 })).toBe(
    isLarge,
  );
});
