/*
 * Checks the liquidation price and the maintenance margin against figures worked out by hand. Both
 * depend on tiers that `marginTiers` prepares from rows: a position must keep its value times the
 * ratio of its tier, less the deduction. The price sought is where margin plus profit equals that
 * amount.
 */
import { LiquidationCalculator, marginTiers } from './LiquidationCalculator';

const { calcuLiquidationPrice, calcuMaintenanceMargin } = LiquidationCalculator;

const row = (row_num: number, notional_limit: string, maint_margin_ratio: string, quick_deduction: string) => ({
  row_num,
  notional_limit,
  maint_margin_ratio,
  quick_deduction,
  max_leverage: '10',
});
const ONE = marginTiers([row(1, '1000000', '0.01', '0')]);
/** Tiers out of order, as a service may send them. */
const TWO = marginTiers([row(2, '1000', '0.02', '0.5'), row(1, '50', '0.01', '0')]);

/**
 * A negative quantity is a short. With 1 and -1 the profits cancel out, so a margin of 4 lasts
 * until 1% of both values together is 4, at a price of 200.
 */
const at100 = (...quantities: string[]) => quantities.map((quantity) => ({ quantity, avgPrice: '100' }));

// Prices worked out by hand: there, margin and profit together are just what the tier asks for.
test.each([
  ['a long', ONE, at100('1'), '10', '90.909090'], // 90 / 0.99
  ['a short', ONE, at100('-1'), '10', '108.910891'], // 110 / 1.01
  ['a short that has paid a fee of 1', ONE, at100('-1'), '9', '107.920792'], // 109 / 1.01
  ['a long that has paid a fee of 1', ONE, at100('1'), '9', '91.919191'], // 91 / 0.99
  ['a long in the second tier', TWO, at100('1'), '10', '91.326530'], // 89.5 / 0.98
  ['a long that falls into the first tier', TWO, at100('1'), '60', '40.404040'], // 40 / 0.99
  ['a short that rises into the second tier', TWO, at100('-0.5'), '10', '118.627450'], // 60.5 / 0.51
  ['a position beyond the last tier', TWO, at100('20'), '200', '91.811224'], // 1799.5 / 19.6
  ['a long with a short beside it', ONE, at100('3', '-1'), '20', '91.836734'], // 180 / 1.96
  ['as much short as long, by what they must keep', ONE, at100('1', '-1'), '4', '200.000000'],
])('%s is closed', (_, tiers, positions, margin, price) => {
  // Cuts off after six places instead of rounding: 90 / 0.99 = 90.9090909 gives 90.909090.
  expect(calcuLiquidationPrice({ positions, margin, tiers })?.toFixed(6, 1)).toBe(price);
});

// In the last row the margin covers the whole entry value of 100, so the equation is met only at a
// price of 0.
test.each([
  ['no tiers', [], at100('1'), '10'],
  ['no position', ONE, at100('0'), '10'],
  ['no margin', ONE, at100('1'), '0'],
  ['a long that is paid in full', ONE, at100('1'), '100'],
])('with %s there is no such price', (_, tiers, positions, margin) => {
  expect(calcuLiquidationPrice({ positions, margin, tiers })).toBeUndefined();
});

// At 50 both tiers ask for 0.5, so there is no jump; 51 gives 51 * 0.02 - 0.5 = 0.52. Beyond the
// last limit of 1000 the last tier still applies: 2000 * 0.02 - 0.5 = 39.5.
test.each([
  ['40', '0.4'],
  ['50', '0.5'],
  ['51', '0.52'],
  ['2000', '39.5'],
])('a position worth %s must keep %s', (value, margin) => {
  expect(calcuMaintenanceMargin(TWO, value).toString()).toBe(margin);
});
