/*
 * Checks the returns on the card of a bot with dual investments, and the annualized return over
 * its strategies. The first table fixes the choice of the best return and the cases in which a
 * yearly rate is withheld. The second feeds `totalProfitApy` with closed strategies whose profit
 * is easy to work out by hand.
 */
import type { Translate } from '@/core/i18n/translate';
import { DAY } from '@/lib/common/durations';
import { StructuredCopyOrderType, type WireAutoStrategy } from '@/lib/earn/wireAutoStrategy';
import { type DualAutoBot, dualAutoReturns, totalProfitApy } from './headline';

/** A morning: bots of the first day have seen a midnight, but are less than 24 hours old. */
const NOW = new Date(2027, 0, 15, 8).getTime();
/**
 * Shows the key and the days only, so that a text such as "copy_return_total 3" proves the choice
 * of title and the count of days.
 */
const $st = ((key: string, { days }: { days: number }) => `${key} ${days}`) as Translate;

const bot = (cate_type: StructuredCopyOrderType, overView?: DualAutoBot['overView']) =>
  ({
    qv_order_type: 'dual_auto',
    investment_token: 'USDT',
    order_status: 'open',
    order_create_time: NOW - 3 * DAY,
    cate_type,
    overView,
  }) as DualAutoBot;

const { auto_cycle, auto_bottom_gain } = StructuredCopyOrderType;
const TOTAL = 'copy_return_total 3';
const YEAR = 'copy_bot__buy_and_sell_roi_year 3';

// Only a strictly higher rate displaces the total, so 0.1 against 0.1 leaves the total alone, and
// of -0.1 and -0.3 the total wins as well. A dip bot skips this contest: its year comes first even
// at 5 % against 10 %, and the 9 passed as `apy` has no effect. A bot that is 12 hours old has its
// yearly rates dropped, however high they are.
it.each<[string, DualAutoBot, number | undefined, string[]]>([
  [
    'all of it when a year makes no more',
    bot(auto_cycle, { rota: '0.1', apr: '0.1' }),
    undefined,
    [`+10.00% ${TOTAL}`],
  ],
  ['the year', bot(auto_cycle, { rota: '0.1', apr: '0.3' }), 0.2, [`+30.00% ${YEAR}`, `+10.00% ${TOTAL}`]],
  [
    'the whole profit',
    bot(auto_cycle, { rota: '0.1', apr: '0.3' }),
    0.4,
    ['+40.00% trading_confirm_APY 3', `+10.00% ${TOTAL}`],
  ],
  ['the smallest loss', bot(auto_cycle, { rota: '-0.1', apr: '-0.3' }), undefined, [`-10.00% ${TOTAL}`]],
  ['the year of a dip', bot(auto_bottom_gain, { rota: '0.1', apr: '0.05' }), 9, [`+5.00% ${YEAR}`, `+10.00% ${TOTAL}`]],
  [
    'no year on its first day',
    { ...bot(auto_cycle, { rota: '0.001', apr: '99' }), order_create_time: NOW - DAY / 2 },
    99,
    ['+0.10% copy_return_total 1'],
  ],
  [
    'no year of a dip on its first day',
    { ...bot(auto_bottom_gain, { rota: '0.001', apr: '99' }), order_create_time: NOW - DAY / 2 },
    undefined,
    ['-- copy_bot__buy_and_sell_roi_year 1', '+0.10% copy_return_total 1'],
  ],
  ['nothing before it is known', bot(auto_cycle), undefined, [`-- ${TOTAL}`]],
])('a bot with dual investments shows %s', (_what, shown, apy, returns) => {
  expect(dualAutoReturns(shown, $st, NOW, apy).map(({ value, title }) => `${value} ${title}`)).toEqual(returns);
});

/** Invested 100, and closed after 73 days (a fifth of a year) with a coin worth 100 and 10 in cash. */
const closed = {
  create_time: NOW,
  strategy_state: 'closed',
  close_time: NOW + 73 * DAY,
  close_price: '100',
  hold_base_amount: '1',
  hold_currency_amount: '10',
  auto_static: { investment: '100' },
  current_invest: {},
} as WireAutoStrategy;

// The closed strategy earned 1 × 100 + 10 - 100 = 10 on 100 in 73 days, so a year makes 10 × 365 /
// (73 × 100) = 0.5. A second one without the cash earns 0 but doubles the weight, which halves the
// result to 0.25. Without a price or any strategy the answer is undefined, not 0.
it.each<[string, WireAutoStrategy[], string | undefined, number | undefined]>([
  ['10 % in a fifth of a year', [closed], '100', 0.5],
  ['each by its time and money', [closed, { ...closed, hold_currency_amount: '0' }], '100', 0.25],
  ['only what has an end', [closed, { ...closed, current_invest: undefined }], '100', 0.5],
  ['nothing without a price', [closed], undefined, undefined],
  ['nothing of nothing', [], '100', undefined],
])('a year of all strategies counts %s', (_what, strategies, price, apy) => {
  expect(totalProfitApy(strategies, price)).toBe(apy);
});
