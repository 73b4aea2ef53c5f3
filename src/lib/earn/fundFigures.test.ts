/*
 * Pins down the rules of the fund by example: when it is closed, what taking coins out costs, how
 * much can be taken out, when the next interest comes and how coins are merged and sorted. Cases
 * start from `fundCoin`, a coin with a total of 100 and nothing new, and change only what matters
 * to them. Times are in UTC, whatever the zone of the machine.
 */
import type { DepositRecord } from '../trade/api/coinDeposits';
import type { WireInterest } from '../trade/wireDeposits';
import {
  type FundCoin,
  GetFMIncomeInterestExpect,
  isHeld,
  mergeFundCoins,
  redeemable,
  redemptionFee,
} from './fundFigures';
import { closedHours, isFundClosed } from './fundHours';

const at = (time: string): number => Date.parse(`2026-${time}Z`);

const fundCoin = (given: Partial<FundCoin> = {}): FundCoin => ({
  ...{ coin: 'USDT', canInvest: true, canRedeem: true, dailyInterest: '0.001', minInvest: '10', minRedeem: '10' },
  ...{ InvestQuota: '9', leftInvestQuota: '9', redeemQuota: '9', leftRedeemQuota: '9' },
  ...{ total: '100', hold: '0', interestAmount: '0', interestGranted: '0', interestCollected: '0' },
  ...given,
});

// Both edges count as open: at 23:45:00.000 the fund still works, a millisecond later it doesn't,
// and at 00:15:00.000 it works again. January and July give the same hours in UTC.
it.each([
  ['01-15T23:45:00.000', false],
  ['01-15T23:45:00.001', true],
  ['07-15T23:46:00.000', true],
  ['07-16T00:14:59.999', true],
  ['07-16T00:15:00.000', false],
  ['07-16T12:00:00.000', false],
])('at %s the fund is closed: %s', (time, isClosed) => {
  expect(isFundClosed(at(time))).toBe(isClosed);
});

// Ten past midnight still belongs to the closing that began the evening before. From 00:15 on, the
// next evening is told.
it.each([
  ['01-15T12:00:00', '01-15T23:45:00'],
  ['01-16T00:10:00', '01-15T23:45:00'],
  ['01-16T00:15:00', '01-16T23:45:00'],
])('at %s people hear that it closes at %s', (time, closes) => {
  const { from, until } = closedHours(at(time));
  expect([from, until]).toEqual([at(closes), at(closes) + 1_800_000]);
});

// Coins that already earn go out first, and only the new ones cost a day's interest. Taking 70
// with 40 new uses up the 60 old ones, so 10 × 0.001 = 0.01 is due.
it.each([
  ['60', '40', '0'],
  ['100', '40', '0.04'],
  ['70', '40', '0.01'],
  ['100', '0', '0'],
])('taking out %s of 100, of which %s are new, costs %s', (amount, hold, fee) => {
  expect(redemptionFee(fundCoin({ hold }), amount).toString()).toBe(fee);
});

it.each([
  ['all of it, whatever the quota', { leftRedeemQuota: '0' }, '100'],
  ['all of it when nothing is told', { canRedeem: undefined, leftRedeemQuota: undefined }, '100'],
  ['nothing when the service says so', { canRedeem: false }, '0'],
])('can be taken out: %s', (_, given, amount) => {
  expect(redeemable(fundCoin(given as Partial<FundCoin>)).toString()).toBe(amount);
});

describe('the next interest', () => {
  const grant = (time: string): WireInterest => ({ coin: 'USDT', amount: '1', action: 'GRANT', timestamp: at(time) });
  const invested = (time: string, amount = '100') =>
    ({ depositType: 'INVEST', status: 'SUCCESS', amount, createTime: at(time) }) as DepositRecord;
  // At this moment it is still the day before in New York.
  const now = at('07-16T01:00:00');
  const expected = { state: 'expected', time: at('07-17T00:00:00') };

  // The last midnight is that of 16 July. A deposit of 1 July with a last grant on the 15th is
  // therefore due, while one made at noon on the 15th first gets interest on the 17th. When `hold`
  // equals the total, nothing earns yet and the state is "starting".
  it.each([
    ['comes at the next midnight in UTC', {}, { interests: [grant('07-16T00:00:01')], transactions: [] }, expected],
    [
      'is on its way when the last one is older than the last midnight',
      {},
      { interests: [grant('07-15T00:00:01')], transactions: [invested('07-01T12:00:00')] },
      { state: 'settling', time: at('07-16T00:00:00') },
    ],
    [
      'isn’t late for coins that have only earned since then',
      {},
      { interests: [], transactions: [invested('07-15T12:00:00')] },
      expected,
    ],
    [
      'comes for nothing that is new',
      { hold: '100' },
      { interests: [], transactions: [invested('07-16T00:30:00')] },
      { state: 'starting', time: at('07-17T00:00:00') },
    ],
  ])('%s', (_, given, records, next) => {
    expect(GetFMIncomeInterestExpect(fundCoin(given), records, now)).toMatchObject(next);
  });
});

it('lists the best known coins first, and keeps those in sight that only have interest left', () => {
  const coins = ['XRP', 'USDT', 'ADA', 'BTC'].map((coin) => fundCoin({ coin }));
  const positions = [{ coin: 'ADA', total: '0.00', hold: '0' }];
  const interests = [{ coin: 'XRP', amount: '0.5', granted: '1', collected: '0.5' }];
  const merged = mergeFundCoins(coins, positions, interests);
  expect(merged.map(({ coin }) => coin)).toEqual(['BTC', 'USDT', 'ADA', 'XRP']);
  // XRP has no position but 0.5 of interest left, so it is held. ADA's total of "0.00" counts as
  // nothing, and neither do BTC and USDT count, although `fundCoin` gave them 100.
  expect(merged.filter(isHeld).map(({ coin }) => coin)).toEqual(['XRP']);
});

it('charges for taking out what earns nothing yet, also where the service writes a minus sign', () => {
  const feeOf = (total: string, hold: string) => {
    const [coin] = mergeFundCoins([fundCoin({ dailyInterest: '0.001' })], [{ coin: 'USDT', total, hold }], []);
    return coin && Number(redemptionFee(coin, '100'));
  };
  // The sign may be on either sum or on both: 40 new coins × 0.001 cost 0.04 each time. Without
  // new coins it's free.
  expect([feeOf('100', '40'), feeOf('100', '-40'), feeOf('-100', '-40'), feeOf('100', '0')]).toEqual([
    0.04, 0.04, 0.04, 0,
  ]);
});
