/*
 * Tests the logic behind the form without drawing it: the checks of amount and limit, the number
 * of buys that a balance pays for, the text on how long it lasts, the hours on offer, and the way
 * from an existing bot to a new request. Texts are compared by key, since the $st used here gives
 * back the key followed by its values.
 */
import { dateFormatterOf } from '@/core/i18n/DateFormatter';
import { $st } from '@/lib/bot-trading/testing';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { buysPaidBy } from '../dueBuys';
import { amountError, convertLimitPriceToInvalidTips } from './checks';
import { EMPTY_FIELDS, followedFields, requestOf } from './fields';
import { howLong } from './howLong';
import { comingHours } from './startTime';

const funds = { min: '5', available: '100' };

// Both bounds belong to the allowed range: 5 and 100 pass, and one cent beyond either fails.
test.each([
  ['', undefined],
  ['4.99', 'aip_per_volume_small_than_min_cost'],
  ['5', undefined],
  ['100', undefined],
  ['100.01', 'trade_error_balance_not_enough'],
])('a buy of "%s" with 100 at hand', (amount, error) => {
  expect(amountError(amount, funds, $st)).toBe(error);
});

test('nothing is too much while the balance is still on its way', () => {
  expect(amountError('100.01', {}, $st)).toBeUndefined();
  // With no balance or no cost the number of buys is unknown, not 0. Once both are there, 100 pays
  // for 3 buys of 30, and the 10 left over don't count.
  const daily = { interval: 86_400, nextAt: 0, since: 0 };
  const times = (balance: string | undefined, cost: string) => buysPaidBy(balance, { ...daily, cost }, []);
  expect([times(undefined, '30'), times('100', ''), times('100', '30')]).toEqual([undefined, undefined, 3]);
  // An absent list of other bots means that they aren't known yet, unlike the empty list above,
  // which says that there are none.
  expect(buysPaidBy('100', { ...daily, cost: '30' }, undefined)).toBeUndefined();
});

/**
 * In milliseconds, as nextAt is, whereas an interval is in seconds.
 */
const HOURS = 3_600_000;

// A balance of 700 dollars, for a buy of 50 every day.
test.each([
  ['alone', [], 14],
  ['with as much for another bot', [{ cost: 50, interval: 86_400, nextAt: 12 * HOURS }], 7],
  ['with another bot that comes first', [{ cost: 50, interval: 86_400, nextAt: -HOURS }], 7],
  ['with a large buy that comes too late', [{ cost: 500, interval: 2_592_000, nextAt: 14 * 24 * HOURS }], 14],
  ['with a large buy in three days', [{ cost: 500, interval: 2_592_000, nextAt: 60 * HOURS }], 4],
  ['with an older bot that takes all of it in the same moment', [{ cost: 700, interval: 600, nextAt: 0 }], 0],
  ['with a newer one', [{ cost: 700, interval: 600, nextAt: 0, since: 2 }], 1],
  // The other bot skips a buy that the balance can't pay, which costs nothing.
  ['with more for another bot than there is', [{ cost: 900, interval: 600, nextAt: 0 }], 14],
  ['with another bot that can pay once', [{ cost: 400, interval: 600, nextAt: -HOURS }], 6],
])('a balance pays for buys %s', (_, others, times) => {
  // The others are older than the tested bot, whose `since` is 1, unless a case says otherwise. In
  // the same moment the older bot buys first.
  const bots = others.map((each) => ({ since: 0, ...each }));
  // Alone, 700 / 50 gives 14 buys. With 500 due after 60 hours, the buys at 0, 24 and 48 hours
  // leave 550, the large one leaves 50, and that pays for one more: 4. With 400 spent an hour
  // before, 300 is left for 6.
  expect(buysPaidBy('700', { cost: '50', interval: 86_400, nextAt: 0, since: 1 }, bots)).toBe(times);
});

const dates = dateFormatterOf('en');
/**
 * Months count from 0, so 11 is December. The times are local ones, as are those that the
 * formatter writes.
 */
const at = (day: number, hour: number, minute = 0) => new Date(2026, 11, day, hour, minute).getTime();
const [TEN_MINUTES, DAY] = [600, 86_400];

// The first buy comes at firstAt, so 10 buys span 9 intervals: 90 minutes after 16:14 is 17:44. 60
// buys span 590 minutes and end at 02:04, which is tomorrow by the calendar yet less than a day
// away, so endsSoon is true. Two daily buys end exactly a day later, which no longer counts as
// soon.
test.each([
  // A balance of 500 dollars pays 10 buys of 50 dollars each.
  [10, TEN_MINUTES, at(30, 16, 14), 'recurring_buys_until 10 recurring_today 17:44', true],
  [60, TEN_MINUTES, at(30, 16, 14), 'recurring_buys_until 60 recurring_tomorrow 02:04', true],
  [2, DAY, at(30, 16, 14), 'recurring_buys_until 2 recurring_tomorrow 16:14', false],
  [3, DAY, at(31, 9), 'recurring_buys_until 3 01/02/2027 09:00', false],
  [1, DAY, at(30, 16, 14), 'recurring_buys_until 1 recurring_today 16:14', true],
  [0, TEN_MINUTES, at(30, 16, 14), 'copy_bot_enhanced_aip_buy_many_times_times 0', true],
])('a balance for %i buys, one every %i seconds', (times, interval, firstAt, text, endsSoon) => {
  // Now is 16:14 on the 30th in each case, even where the first buy comes on the 31st.
  expect(howLong({ times, interval, firstAt }, at(30, 16, 14), dates, $st)).toEqual({ times, text, endsSoon });
});

// Half the price and one and a half times the price are still accepted.
test.each([
  ['49.99', true],
  ['50', false],
  ['150', false],
  ['150.01', true],
])('a limit of %s at a price of 100 is a slip: %s', (limit, isSlip) => {
  expect(convertLimitPriceToInvalidTips(limit, 100, $st) !== undefined).toBe(isSlip);
});

test('the hours to choose from begin with the next one and end with this one', () => {
  // At 10:20 the hour 10 comes last, since its full hour has passed for today. The set shows that
  // none of the 24 hours appears twice.
  const hours = comingHours(new Date(2026, 11, 30, 10, 20).getTime());
  expect([hours[0], hours.at(-1), new Set(hours).size]).toEqual([11, 10, 24]);
  // After 23:00 the next hour is 0, not 24.
  expect(comingHours(new Date(2026, 11, 30, 23, 40).getTime())[0]).toBe(0);
});

describe('a bot like another one', () => {
  // Takes the whole way of a copied bot: a server record becomes an order, and the order becomes
  // the fields of the form.
  const fieldsOf = (record: Parameters<typeof changedBot>[0], data: object) =>
    followedFields(TradeUtils.convertToExchangeOrder(changedBot(record, data)));
  const order = (fields: typeof EMPTY_FIELDS) => requestOf(fields, BTC_USDT, { stakes: false, startTime: 0 });

  it('buys as often, for as much and up to the same price', () => {
    // The amount comes back as 25.5, because `written` passes figures through SafeDecimal and
    // drops the trailing zero.
    const portfolio = [{ base: 'BTC', interval: '86400', per_volume: '25.50', price_limit: '70000' }];
    const { portfolio: coins } = order(fieldsOf(SERVER_BOTS.enhanced_aip, { portfolio }));
    expect(coins).toEqual([{ base: 'BTC', interval: '86400', per_volume: '25.5', price_limit: '70000' }]);
  });

  it('can follow one of the older kind, and has no limit where that had none', () => {
    // The request does have a price_limit key here, with the value undefined, which toEqual treats
    // as absent.
    const { portfolio } = order(fieldsOf(SERVER_BOTS.aip, {}));
    expect(portfolio).toEqual([{ base: 'BTC', interval: '86400', per_volume: '100' }]);
  });
});

test('a limit that was switched off is not sent', () => {
  // The old limit is still in the fields, so requestOf has to go by hasLimit and not by whether
  // there is a text. The interval of 600 comes from EMPTY_FIELDS.
  const fields = { ...EMPTY_FIELDS, amount: '10', hasLimit: false, limit: '60000' };
  expect(requestOf(fields, BTC_USDT, { stakes: false, startTime: 0 })).toMatchObject({
    quote_total_investment: '0',
    trigger_time: 0,
    portfolio: [{ base: 'BTC', interval: '600', per_volume: '10' }],
  });
});
