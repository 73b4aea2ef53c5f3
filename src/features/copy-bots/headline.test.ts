/*
 * Checks the figures that sum up a bot: its returns with their titles, its rates by period, and
 * the number of days it has run. The time is passed in as an argument, so the results don't depend
 * on the day on which the tests run.
 */
import type { Translate } from '@/core/i18n/translate';
import type { WireBotOverview } from '@/lib/trade/wireCopyTrade';
import { daysOf, returnsByPeriod, returnsOf } from './headline';

/**
 * Joins all values behind the key, so the expected texts also fix which values a title gets: the
 * coin and the days for the total, only the days for the pairs.
 */
const $st = ((key: string, values: object) => `${key} ${Object.values(values).join(' ')}`) as Translate;
const NOW = 1_800_000_000_000;
const bot = {
  qv_order_type: 'grid_v4',
  investment_token: 'USDT',
  order_status: 'open',
  order_create_time: NOW - 3 * 86_400_000,
} as never as Parameters<typeof returnsOf>[0];

it.each<[string, WireBotOverview | undefined, string[]]>([
  ['what it has earned, with the time', { rota: '0.05', paired_apr: '0.04' }, ['+5.00% copy_return_total USDT 3']],
  [
    'what its trades have earned, and the loss beside it',
    { rota: '-0.05', paired_apr: '0.2' },
    ['+20.00% copy_return_pairs 3', '-5.00% copy_return_total USDT 3'],
  ],
  ['nothing as long as it is not known', undefined, ['-- copy_return_total USDT 3']],
])('a bot is summed up by %s', (_what, overView, returns) => {
  expect(returnsOf({ ...bot, overView }, $st, NOW).map(({ value, title }) => `${value} ${title}`)).toEqual(returns);
});

it('a return over a time that the bot hasn’t run yet isn’t known, whatever the service says', () => {
  const overview = { rota: '0.05', seven_day_ror: '0.04', thirty_day_ror: '0' };
  // Fractions of a day are allowed, and -0.001 puts the start about 86 seconds after `NOW`. At 30
  // days the rate '0' must stay '0', since a known return of zero differs from an unknown one.
  const ratesOf = (days: number) =>
    returnsByPeriod({ ...bot, order_create_time: NOW - days * 86_400_000 }, overview, NOW).map(({ rate }) => rate);
  // The first bot began a moment after this phone's clock. The second has seen seven midnights, but no whole week.
  expect([-0.001, 6.5, 7, 30].map(ratesOf)).toEqual([
    ['0.05', undefined, undefined],
    ['0.05', undefined, undefined],
    ['0.05', '0.04', undefined],
    ['0.05', '0.04', '0'],
  ]);
});

/**
 * Months count from 0, so 2 is March. The times are local, as the midnights between them matter.
 */
const at = (day: number, hour: number) => new Date(2026, 2, day, hour).getTime();

it.each([
  ['today', at(5, 1), undefined, 0],
  ['last night', at(4, 23), undefined, 1],
  ['a week ago, for some hours', at(1, 9), at(1, 17), 1],
])('a bot that ran from %s is told so', (_when, start, end, days) => {
  const ran = { order_create_time: start, order_end_time: end, order_status: end ? 'close' : 'open' };
  // Seen from 9:00 on 5 March, a start at 23:00 the night before counts as 1 day after only 10
  // hours, while a start at 1:00 today counts as 0. The closed bot ran for 8 hours within one day
  // and still counts as 1; the days since its end don't add to that.
  expect(daysOf(ran as never, at(5, 9))).toBe(days);
});
