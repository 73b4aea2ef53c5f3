/*
 * Checks the path from payment records to the texts in the list: when funding falls due, what the
 * next fee is worth, which funding times get a blank, and how figures and grouped rows read.
 * Records are built by small helpers with times in seconds, and bots come from server fixtures
 * that pass through the real conversion. Expected texts are the real English messages, so changing
 * a message can break a test here as much as changing a calculation.
 */
import { formatWith, type Translate } from '@/core/i18n/translate';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import message from '@/locales/en/arbitrageRecords.json';
import type { ArbitrageBot } from '../../arbitrageBot';
import { ProfitDisplayType } from '../profitDisplay';
import {
  buildExpectedFundingFeeRecord,
  fillFundingFeeBlanks,
  type Income,
  lastSettledFunding,
  nextFundingAt,
} from './fundingPeriods';
import { calculateFSAIncomeProfitDisplay } from './incomeFigures';
import { groupIncomes } from './incomeGroups';
import { incomeRows } from './incomeRows';

/**
 * Takes day and time, such as 02T08:00:00, and reads them as UTC. Date.parse gives milliseconds,
 * while records hold seconds.
 */
const at = (time: string): number => Date.parse(`2026-03-${time}Z`) / 1000;
/**
 * Defaults to 1 USDT; the last argument overrides any field, for example the coin or external_id.
 */
const income = (income_type: string, time: string, amount = '1', more: Partial<Income> = {}): Income => ({
  income_type,
  timestamp: at(time),
  coin: 'USDT',
  amount,
  ...more,
});

// Funding falls due at 00:00, 08:00 and 16:00. A moment exactly on one of them counts as that one,
// and after 16:00 the next is midnight of the following day.
describe('the funding to come', () => {
  test.each([
    ['02T07:59:59', '02T08:00:00'],
    ['02T08:00:00', '02T08:00:00'],
    ['02T16:00:01', '03T00:00:00'],
  ])('at %s is that of %s', (now, next) => expect(nextFundingAt(at(now))).toBe(at(next)));

  const botOf = (type: 'fsa' | 'cm_fsa', data: object) =>
    TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS[type], data)) as ArbitrageBot;
  // The time is fixed at 0 because these tests read only the amount.
  const amountOf = (bot: ArbitrageBot, price?: number, rate?: string) =>
    buildExpectedFundingFeeRecord(bot, 0, price, rate).amount;

  test('is worth the position; without a price or a rate nobody knows', () => {
    const bot = botOf('fsa', { swap_position: '-0.1' });
    // 0.1 coins × 60,000 × 0.0001 = 0.6. The position is negative and the rate positive, so the
    // bot receives the fee.
    expect(amountOf(bot, 60_000, '0.0001')).toBe('0.6');
    // An unknown amount is an empty string and not 0, which would read as a fee of nothing.
    expect([amountOf(bot, undefined, '0.0001'), amountOf(bot, 60_000)]).toEqual(['', '']);
  });

  test('comes in the coin where contracts are worth fixed dollars', () => {
    const bot = botOf('cm_fsa', { swap_position: '-0.1', swap_open_price: '50000' });
    // The position is worth 0.1 × 50,000 = 5,000 dollars at its opening price. At the current
    // price that is 5,000 / 100,000 = 0.05 coins, and times 0.0001 it gives 0.000005.
    expect(amountOf(bot, 100_000, '0.0001')).toBe('0.000005');
    expect(amountOf(botOf('cm_fsa', { swap_position: '0', swap_open_price: '0' }), 100_000, '0.0001')).toBe('');
  });
});

describe('times without a fee', () => {
  // The default moment is days after the records, so the limit set by the last settled funding
  // doesn't matter unless a test passes its own.
  const blanksOf = (records: Income[], now = '09T00:00:00') =>
    fillFundingFeeBlanks(records, lastSettledFunding(at(now)))
      .filter(({ income_type }) => income_type === 'funding_fee_blank')
      .map(({ timestamp }) => timestamp);
  const [fee, opening] = ['funding_fee', 'open_position'];

  test('are shown between the records that are known', () => {
    // Newest first. Between the fees of 16:00 and 00:00 only 08:00 is absent; no funding time lies
    // between the opening at 20:00 and midnight.
    const records = [income(fee, '02T16:00:00'), income(fee, '02T00:00:00'), income(opening, '01T20:00:00')];
    expect(blanksOf(records)).toEqual([at('02T08:00:00')]);
    // A lone opening gets no blanks, although many funding times have passed since: only gaps
    // between records are filled.
    expect(blanksOf([income(opening, '01T20:00:00')])).toEqual([]);
  });

  // The two cases lie one second apart, on either side of the limit. At 08:49:59 the fee still
  // counts for 08:00; at 08:50:00 it no longer does, and one blank appears.
  test.each([
    ['02T08:49:59', 0],
    ['02T08:50:00', 1],
  ])('a fee at %s is late by an hour at most: %i', (time, count) =>
    expect(blanksOf([income(fee, '02T16:00:00'), income(fee, time), income(opening, '02T01:00:00')])).toHaveLength(
      count,
    ),
  );

  // The expected fee at 16:00 closes the gap on the newer side, so 08:00 could be blank in both
  // cases. Only the current moment differs: five seconds after 08:00 it is too early to say that
  // nothing was paid, an hour later it isn't.
  test('the fee of this minute may still be on its way', () => {
    const records = [
      income('funding_fee_expect', '02T16:00:00'),
      income(fee, '02T00:00:00'),
      income(opening, '01T23:00:00'),
    ];
    expect(blanksOf(records, '02T08:00:05')).toEqual([]);
    expect(blanksOf(records, '02T09:00:00')).toEqual([at('02T08:00:00')]);
  });
});

const $st: Translate = (key, values) => formatWith({ locale: 'en', message }, key, values);
/**
 * Round numbers that keep the shares easy to check: 0.5 of 1000 is 0.05%, and with 1095 funding
 * periods a year that is 54.75%.
 */
const terms = {
  investment: 1000,
  display: ProfitDisplayType.enumAnnualized,
  price: 50_000,
  base: 'BTC',
  quote: 'USDT',
} as const;

// Only funding fees are annualized: add_position_fee keeps its plain -0.1000% under the same
// setting. Payments that merely move money have no share at all. The fee in BTC is valued first,
// -0.00001 × 50,000 = -0.5 USDT, and its share is taken from that value.
test.each([
  ['funding_fee', '0.5', 'USDT', ProfitDisplayType.enumAnnualized, '+0.5000 USDT', '', '54.75% annualized'],
  ['funding_fee', '0.5', 'USDT', ProfitDisplayType.enumProfit, '+0.5000 USDT', '', '0.0500%'],
  ['funding_fee', '-0.00001', 'BTC', ProfitDisplayType.enumProfit, '-0.5000 USDT', '= -0.00001 BTC', '-0.0500%'],
  ['funding_fee_expect', '', 'USDT', ProfitDisplayType.enumProfit, '--', '', '--'],
  ['funding_fee_blank', '0', 'USDT', ProfitDisplayType.enumAnnualized, '0 USDT', '', 'Not paid'],
  ['open_position', '3000', 'USDT', ProfitDisplayType.enumProfit, 'In 3,000 USDT', '', undefined],
  ['close_position', '-0.2', 'BTC', ProfitDisplayType.enumProfit, 'Out 0.2 BTC', '', undefined],
  ['transfer_out_profit', '-7', 'USDT', ProfitDisplayType.enumProfit, '-7 USDT', '', undefined],
  ['add_position_fee', '-1', 'USDT', ProfitDisplayType.enumAnnualized, '-1 USDT', '', '-0.1000%'],
] as const)('%s of %s %s reads %s', (type, amount, coin, display, profit, subProfit, annualized) => {
  const record = income(type, '02T08:00:00', amount, { coin });
  const figures = calculateFSAIncomeProfitDisplay(record, { ...terms, display }, $st);
  expect(figures).toEqual({ profit, subProfit, annualized });
});

test('what one operation brought about is one row; the coins that it sold are another', () => {
  // The shared external_id ties these records into one operation; the funding fee below has none
  // and stays alone.
  const of = (type: string, amount: string, coin = 'USDT') =>
    income(type, '02T08:00:00', amount, { coin, external_id: 'close' });
  // The two kinds are interleaved on purpose of the check: grouping must part them and still keep
  // the record order within each group. The fee precedes close_position, yet the closing has to
  // lead its row.
  const rows = incomeRows(
    groupIncomes([
      of('reduce_position_fee', '-1'),
      of('close_position_realized_funding_fee_value', '50'),
      of('close_position', '-2000'),
      of('close_position_realized_funding_fee', '-0.001', 'BTC'),
      income('funding_fee', '02T08:00:00'),
    ]),
    terms,
    $st,
  );
  expect(rows.map(({ mainItem, subItems }) => [mainItem.title, mainItem.profit, subItems])).toEqual([
    [
      'Closed',
      'Out 2,000 USDT',
      [
        ['Price gap when closed', '2,001 USDT'],
        ['Trading fees', '-1 USDT'],
      ],
    ],
    [
      'Funding fees sold',
      '0.001 BTC → 50 USDT',
      [
        ['Received for them', '50 USDT'],
        ['Funding fees sold', '-0.001 BTC'],
      ],
    ],
    ['Funding fee', '+1.00 USDT', []],
  ]);
});
