/*
 * Pins down how staking products are grouped and ranked, what a term is estimated to bring, and
 * how dates, stakes and operations are read. START is the moment around which terms and bonuses
 * are placed, so the expected values can be worked out by hand. The cases share no state that
 * changes.
 */
import { DAY } from '@/lib/common/durations';
import {
  bestProducts,
  estimateProfit,
  groupProducts,
  isOver,
  isShownOperation,
  readDate,
  readStake,
} from './stakingFigures';
import { StakingOpType, type WireActiveStake, type WireStakingOperation, type WireStakingProduct } from './wireStaking';

const START = Date.UTC(2026, 0, 10);

const product = (product_id: number, coin: string, apr = '0.05'): WireStakingProduct => ({
  ...{ product_id, coin, apr },
  lock_days: 30,
});

test('sums are exact, products without a balance belong to their coin, and coins with few products come first', () => {
  const row = (product_id: number, amount: string) => ({
    product_id,
    coin: 'ETH',
    amount,
    profit_24h: '0',
    profit: '0',
  });
  // SOL has no row and falls back on zeros. ETH comes first in the input, so the sort by group
  // size is what puts SOL ahead. Plain numbers would give 0.30000000000000004 for 0.1 + 0.2.
  const groups = groupProducts([product(1, 'ETH'), product(2, 'ETH'), product(3, 'SOL')], {
    rows: [row(1, '0.1'), row(2, '0.2')],
  });
  expect(groups.map(({ type, amount, data }) => [type, amount, data.length])).toEqual([
    ['SOL', '0', 1],
    ['ETH', '0.3', 2],
  ]);
});

test('a coin is told by its highest rate, and by the first of equal ones', () => {
  // Product 4 replaces 3, but a Map keeps the place of a key whose value is replaced, so ETH stays
  // first.
  const best = bestProducts([product(1, 'ETH'), product(2, 'ETH'), product(3, 'SOL'), product(4, 'SOL', '0.1')]);
  expect([...best.values()].map(({ product_id }) => product_id)).toEqual([1, 4]);
});

// Without a bonus, 0.05 × 30 / 365 = 0.004109589…, which is cut, not rounded, to 0.00410958. A
// bonus that ends after 15 of the 30 days adds 0.05 × 15, so 2.25 / 365 gives 0.00616438.
test.each([
  ['without a bonus', {}, '0.00410958'],
  ['with one that stays', { extra_apr: '0.05' }, '0.00821917'],
  [
    'with one that ends on the way',
    { extra_apr: '0.05', promoted_duration: { from_ts: 0, to_ts: START + 15 * DAY } },
    '0.00616438',
  ],
  ['with one that is over', { extra_apr: '0.05', promoted_duration: { from_ts: 0, to_ts: START - DAY } }, '0.00410958'],
])('a term brings, %s, no more than it will', (_, bonus, expected) => {
  const profit_info = { profit_effective_time: START, profit_estimate_issue_time: START + DAY };
  expect(estimateProfit('1', { ...product(1, 'ETH'), profit_info, ...bonus })).toBe(expected);
});

// An offset is subtracted to reach UTC: 05:30 at +0530 is 330 minutes ahead, which leaves
// midnight.
test.each([
  ['2026-01-10 00:00:00', START],
  ['2026-01-10', START],
  ['2026-01-10T00:00:00.000Z', START],
  ['2026-01-09T19:00:00-05:00', START],
  ['2026-01-10 05:30+0530', START],
  ['soon', undefined],
  [undefined, undefined],
])('reads the date %s', (date, time) => expect(readDate(date)).toBe(time));

// The left-over stake is over although its maturity is a day away, because isLeftOver is tested
// before the date.
test.each([
  ['a flexible stake', { days: 0 }, false],
  ['a term that runs', { days: 30, maturity: '2026-01-11' }, false],
  ['a term at its end', { days: 30, maturity: '2026-01-10' }, true],
  ['what a term has left over', { days: 30, maturity: '2026-01-11', parent_txid: 'a', recur_policy: 0 }, true],
  ['a term that was renewed', { days: 30, maturity: '2026-01-11', parent_txid: 'a', recur_policy: 1 }, false],
])('%s', (_, wire, expected) => expect(isOver(readStake(wire as WireActiveStake), START)).toBe(expected));

test('renewals and redemptions under way are told, what failed is not', () => {
  const told = (op_type: StakingOpType, status: string) =>
    isShownOperation({ op_type, status } as WireStakingOperation);
  const { RESTAKE, UNDER_REDEEM, STAKE } = StakingOpType;
  expect([told(RESTAKE, 'success'), told(UNDER_REDEEM, 'pending'), told(STAKE, 'failed')]).toEqual([true, true, false]);
  expect(told(UNDER_REDEEM, 'success')).toBe(false);
});
