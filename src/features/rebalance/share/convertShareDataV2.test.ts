/*
 * Checks the shared card from the service record to the finished English texts. The helpers build
 * a record of a chosen age, convert it and flatten its settings to short lines. The tables then
 * cover the figures and the rule texts on their own, and the last tests put whole cards together
 * for each platform. Ages are counted back from a frozen clock, on which the exact running times
 * and yearly returns rest.
 */
import { loadTexts } from '@/core/i18n/texts';
import { formatWith, type Translate } from '@/core/i18n/translate';
import { DAY } from '@/lib/common/durations';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { orderOf } from '@/lib/trade/profit/testing';
import type { WireBotRecord } from '@/lib/trade/wireRecords';
import { en } from '@/locales/testing';
import type { Rebalance } from '../rebalanceBot';
import { annualizedCreator, convertShareDataV2, type PlatformType, profitPercentCreator } from './convertShareDataV2';
import { rebalanceParams } from './rebalanceParams';

/**
 * Formats with the real English messages, so a changed text or a renamed key shows up in these
 * tests.
 */
const $st: Translate = (key, values) => formatWith({ locale: 'en', message: en }, key, values);
/** Loads the code that reads plurals, too. */
beforeAll(() => loadTexts('bots'));

const NOW = 1_700_000_000_000;
// The records are dated relative to NOW. With a moving clock, the minutes and the annualized
// return could differ between runs.
beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

const user_info = { nickname: 'Ann', head_path: 'ann.png' };
/**
 * The cast lets a test pass a platform that the type forbids, such as "tv".
 */
const cardOf = (platform: string, qv_order: WireBotRecord) =>
  convertShareDataV2(platform as PlatformType, { qv_order, user_info }, $st);

/**
 * The default age of 73 days is a fifth of a year, which keeps annualized figures easy to work out
 * by hand.
 */
const portfolio = (data: object, age = 73 * DAY) =>
  changedBot(SERVER_BOTS.SR, data, { create_time: NOW - age, status: 'open' });
const paramsOf = (data: object) =>
  rebalanceParams(orderOf(portfolio(data)) as Rebalance, $st).map(({ title, value }) => `${title}: ${value}`);

// Each row gives the record's fields, its age in days, the return and the yearly return. A gain of
// 3000 on 1000 is 300% in one day, or 109,500% a year, which is beyond the largest figure that is
// written out. A missing profit has to end as dashes and not as 0%.
it.each([
  // 50 of 1000 is 5%. A year has 5 times 73 days.
  ['a gain', { total_profit: '50' }, 73, '5.00', '25%'],
  ['a loss', { total_profit: '-50' }, 365, '-5.00', '-5%'],
  // An investment of 1000: 600 + 0.01 * 40000.
  [
    'coins that were brought',
    { total_profit: '50', quote_total_investment: '600', base_total_investment: '0.01', open_price: '40000' },
    73,
    '5.00',
    '25%',
  ],
  ['a very large gain', { total_profit: '3000' }, 1, '300.00', '99,999%+'],
  ['a profit that the record lacks', {}, 73, undefined, '--'],
])('the return by the record: %s', (_, data, days, percent, yearly) => {
  const bot = orderOf(portfolio(data, days * DAY)) as BotOrder;
  // The yearly figure is worked out from the expected percent, so an error in one function doesn't
  // spoil the check of the other.
  expect([profitPercentCreator(bot), annualizedCreator(bot, percent)]).toEqual([percent, yearly]);
});

/**
 * Momentum settings travel as JSON text inside the parameter. A string is passed on as it is, so
 * that a case can also send broken JSON.
 */
const momentum = (param: object | string) => ({
  rebalance_trigger_type: 'momentum',
  rebalance_param: typeof param === 'string' ? param : JSON.stringify(param),
});

// The returns come once as a number and once as text, and both must be read. With broken JSON the
// card still appears: 900 seconds give 15 minutes, the profit check is off, and the allocations
// stay empty.
it.each([
  ['every half hour', { rebalance_param: '1800' }, ['Rebalancing: Every 30 min']],
  ['every two hours', { rebalance_param: '7200' }, ['Rebalancing: Every 2 hours']],
  [
    'by drift',
    { rebalance_trigger_type: 'threshold', rebalance_param: '0.0125' },
    ['Rebalancing: When an allocation is 1.25% off'],
  ],
  [
    'never, with stops',
    { rebalance_enabled: false, loss_stop_percentage: '-0.1', profit_stop_percentage: '0.255' },
    ['Stop-loss: -10%', 'Take-profit: 25.50%'],
  ],
  [
    'by a return',
    momentum({ sub_type: 'momentum_threshold', ror: 0.05, percents: [0.6, 0.4] }),
    [
      'Rebalancing: By momentum',
      'Looks at the coins: When one has risen enough',
      'Acts from a return of: 5%',
      'Allocations by rank: 60%、40%',
    ],
  ],
  [
    'by momentum every hour, with a least profit',
    momentum({ sub_type: 'momentum_periodic', interval: 3600, check_profit: true, ror: '0.1', percents: ['1'] }),
    [
      'Rebalancing: By momentum',
      'Looks at the coins: At fixed times',
      'Interval: Every 1 hour',
      'Only with a profit: On',
      'Least profit: 10%',
      'Allocations by rank: 100%',
    ],
  ],
  [
    'by momentum that can not be read',
    momentum('{'),
    [
      'Rebalancing: By momentum',
      'Looks at the coins: At fixed times',
      'Interval: Every 15 min',
      'Only with a profit: Off',
      'Allocations by rank: ',
    ],
  ],
])('a portfolio that is brought back %s', (_, data, params) => {
  expect(paramsOf(data)).toEqual(params);
});

test('the card of a portfolio', () => {
  // The coins are listed with the smaller share first to prove the sorting. SOL has no share and
  // XRP has left the portfolio, so neither may appear, although XRP still names a share of 0.5.
  const coins = [
    { base: 'BTC', percent: '0.3' },
    { base: 'ETH', percent: '0.7' },
    { base: 'SOL', percent: '0' },
    { base: 'XRP', percent: '0.5', is_deleted: true },
  ];
  const data = { total_profit: '50', rebalance_record_count: 4, portfolio: coins };
  // The age is 3135 minutes. A return of 5% over that time makes 5 * 525600 / 3135 = 838.277% a
  // year, which is cut to 838.27% and not rounded.
  const bot = portfolio(data, 2 * DAY + 3_600_000 * 4 + 60_000 * 15);
  const web = cardOf('web', bot);
  expect(web.map(({ uiType }) => uiType)).toEqual(['userInfo', 'pnlInfo', 'title', 'paramList', 'coinList']);
  expect(web[0]).toMatchObject({
    data: { nickname: 'Ann', avatar: 'ann.png', symbol: '', strategy: 'rebalanced_bot' },
  });
  expect(web[1]).toMatchObject({
    data: {
      annualized: '+5.00%',
      details: [
        ['Annualized', '838.27%'],
        ['Running', '02d 04h 15m'],
        ['Rebalanced', '4'],
      ],
    },
  });
  const details = [
    { coinBase: 'ETH', coin: 'ETH', percent: '70%' },
    { coinBase: 'BTC', coin: 'BTC', percent: '30%' },
  ];
  expect(web[4]).toEqual({ uiType: 'coinList', data: { details } });
  // The app gets the coins before the settings, the reverse of the website's order.
  expect(cardOf('app', bot)).toEqual([web[4], web[3]]);
  expect(cardOf('tv', bot)).toEqual([]);
  // The trigger type alone makes this a momentum bot, even with settings that can't be read. SOL
  // is therefore listed with 0%, while the deleted XRP stays out.
  const held = cardOf('app', changedBot(bot, momentum('{')))[0];
  expect(held).toMatchObject({ data: { details: [...details, { coin: 'SOL', percent: '0%' }] } });
});

test('the card of any other bot tells of its owner alone', () => {
  // Another kind of bot shows its pair and its order type, where a portfolio has an empty symbol
  // and a fixed strategy name.
  const [user, ...more] = cardOf('web', SERVER_BOTS.gridV4);
  expect(user).toMatchObject({ data: { symbol: 'BTC/USDT', strategy: 'grid_v4' } });
  expect([...more, ...cardOf('app', SERVER_BOTS.gridV4)]).toEqual([]);
});
