/*
 * Pins down the rules of the experts feature with plain data, without rendering a page or calling
 * a server. Most cases are tables in which a row gives the input and the exact answer, so a
 * changed rule shows up as one named row. Small builders fill in a valid record, signal, bot or
 * contact, and a case overrides just the fields it is about. The cases run from profit figures and
 * link hosts through signals and similar bots to contacts and the search for experts.
 */
import { getHostConfig } from '@/core/host/HostConfig';
import type { DateFormatter } from '@/core/i18n/DateFormatter';
import type { Translate } from '@/core/i18n/translate';
import { DAY } from '@/lib/common/durations';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { WireExpertRecord, WireSignal } from '@/lib/trade/wireExperts';
import { contactsOf } from './contacts/contacts';
import { findFollower, isSimilar } from './copying/similarBot';
import { findExperts } from './list/findExperts';
import { activityOf, hostOfActivity, linkOf } from './posts/links';
import { expertFigures } from './record/expertRecord';
import { isOldNews, isSupportedFeedItem, shownCoin, signalRows } from './signals/signals';

describe('an expert’s record', () => {
  // The defaults describe an expert who has neither won nor lost: 1000 invested, 1000 now, nothing
  // moved in or out. Any profit in a case therefore comes from the fields that it overrides.
  const record = (fields: Partial<WireExpertRecord>): WireExpertRecord => ({
    user_id: '1',
    start_timestamp: 0,
    can_show_detail: true,
    invest_usdt_value: 1000,
    current_usdt_value: 1000,
    total_deposit_value: 0,
    total_withdraw_value: 0,
    total_move_in_value: 0,
    total_move_out_value: 0,
    total_commission_in_value: 0,
    total_trading_bot: 4,
    running_trading_bot: 1,
    gain_trading_bot: 3,
    update_timestamp: 0,
    ...fields,
  });
  // Profit is what is there now, less deposits and the investment, plus withdrawals. In the first
  // row 1600 - 500 - 1000 = 100, which is 10% of 1000; in the second 900 + 200 - 1000 = 100 gives
  // the same. The last row loses 1500, so the total stays at -150 while the yearly figure stops at
  // -100%. With nothing invested there is nothing to divide by, and both figures are zero.
  it.each([
    ['money that came in is no profit', { current_usdt_value: 1600, total_deposit_value: 500 }, 10, '100%'],
    ['money that was taken out was earned', { current_usdt_value: 900, total_withdraw_value: 200 }, 10, '100%'],
    ['nothing invested gives no return', { invest_usdt_value: 0, current_usdt_value: 50 }, 0, '0%'],
    ['nobody loses more than all', { current_usdt_value: 1000, total_deposit_value: 1500 }, -150, '-100%'],
  ])('%s', (_, fields, percent, yearly) => {
    // 36.5 days are a tenth of a year of 365 days, so 10% so far becomes 100% a year without
    // compounding.
    const figures = expertFigures(record(fields), 36.5 * DAY);
    expect([figures.totalProfitPercent, figures.annualizedReturns]).toEqual([percent, yearly]);
  });
  it('says nothing of a year on the first day', () => {
    // Half a day would multiply the 10% gain by 730, so dashes stand in place of a yearly figure.
    expect(expertFigures(record({ current_usdt_value: 1100 }), DAY / 2).annualizedReturns).toBe('--');
  });
});

// Only an https address yields a host. What stands before the @ is user information and not the
// host, so the fifth row must show evil.test. A long host is cut at its front and keeps its last
// 40 characters, here 30 letters and ".evil.test", because the end of a name tells whose it is.
it.each([
  ['https://news.zorvik.test/a?b=1', 'news.zorvik.test'],
  ['http://news.zorvik.test', undefined],
  ['javascript:alert(1)', undefined],
  ['zorvik://withdraw', undefined],
  ['https://zorvik.test@evil.test/', 'evil.test'],
  [`https://zorvik.com.${'a'.repeat(50)}.evil.test/`, `…${'a'.repeat(30)}.evil.test`],
  ['no address', undefined],
])('a link in a post: %s shows %s', (url, host) => {
  // The link travels as JSON text inside the post, hence the stringify. An address that is turned
  // down may give no link at all or one without a host; the optional chaining accepts both.
  expect(linkOf(JSON.stringify({ shareUrlInf: { url, urlTitle: 'Our bank' } }))?.host).toBe(host);
});

// A host is shown only where the activity leads out of the app's own pages. A screen of the app
// has none, and neither has a page on the configured web host, whereas a web view of another host
// names it just as an outside link does.
it.each([
  ['app', 'CreateBot', undefined],
  ['webview', 'https://zorvik.test@evil.test/sign-in', 'evil.test'],
  ['outsideLink', 'https://news.zorvik.test/a', 'news.zorvik.test'],
  ['webview', `${getHostConfig().webHost}/news`, undefined],
])('below the banner of an activity of kind %s for %s stands %s', (openType, value, host) => {
  expect(hostOfActivity({ openType, value })).toBe(host);
});

// Covers broken JSON, JSON of the wrong shape, null and undefined. Each must give undefined and
// not throw, since one bad post would otherwise break the display of the others.
it('what can’t be read in a post is left out', () => {
  expect([linkOf('{'), linkOf('5'), linkOf(null), activityOf('[]'), activityOf(undefined)]).toEqual(
    Array(5).fill(undefined),
  );
});

describe('signals', () => {
  // A percentage is sent as a fraction, so 0.02 reads 2%, while a fixed step is an amount in the
  // quote coin. A custom scale has no single step to tell. Among the triggers, ETH drops out for
  // its empty condition and USDT because it is the quote itself, which leaves BTC alone.
  it.each([
    [[{ base: 'BTC', price_scale_type: 'percentage', price_scale_param: '0.02' }], { step: '2%' }],
    [[{ base: 'BTC', price_scale_type: 'fixed_num', price_scale_param: '150' }], { step: '150 USDT' }],
    [[{ base: 'BTC', price_scale_type: 'custom', price_scale_param: '150' }], { step: undefined }],
    [
      [
        { base: 'BTC', condition: '60000' },
        { base: 'ETH', condition: '' },
        { base: 'USDT', condition: '1' },
      ],
      { triggers: 'BTC 60,000 USDT' },
    ],
  ])('tell the steps and triggers of %j', (portfolio, expected) => {
    const signal = { action: 'open', status: 'open', quote: 'USDT', signal_time: 1, qv_order_data: { portfolio } };
    const seen = { signal: signal as WireSignal, symbol: undefined, price: undefined, now: 1 };
    const dates = { year_minute: () => '', year_day: () => '' } as unknown as DateFormatter;
    const rows = signalRows(seen, ((key: string) => key) as Translate, dates);
    // The trip through JSON drops keys whose value is undefined. Without it, toMatchObject would
    // demand a step that is present with the value undefined. An expectation of no step thus
    // becomes an empty object that matches anything, and the next check has to prove the absence.
    expect(Object.fromEntries(rows.map(({ name, value }) => [name, value]))).toMatchObject(
      JSON.parse(JSON.stringify(expected)),
    );
    if ('step' in expected && !expected.step) expect(rows.some(({ name }) => name === 'step')).toBe(false);
  });

  // The signal time is 0, so the `now` of a case is also the age of the signal.
  const signal = (fields: Partial<WireSignal>) =>
    ({ qv_order_type: 'grid_v4', action: 'open', status: 'open', signal_time: 0, ...fields }) as WireSignal;
  // A start signal is judged by the bot's present status and not by age: running after 400 days it
  // is still news, closed it is old at age 0. A stop signal is judged by age, and the limit
  // belongs to the old side, as exactly one day already counts as old.
  it.each([
    ['a running bot never is', {}, 400 * DAY, false],
    ['a started one that has stopped is at once', { status: 'closed' }, 0, true],
    ['a stop is news for a day', { action: 'closed', status: 'closed' } as const, DAY / 2, false],
    ['and then no more', { action: 'closed', status: 'closed' } as const, DAY, true],
  ])('old news: %s', (_, fields, now, isOld) => {
    expect(isOldNews(signal(fields), now)).toBe(isOld);
  });
  // Both signals carry BTC in their portfolio, so the second row proves that the pair's own base
  // wins for other types.
  it.each([
    ['a martingale bot by its first coin', { qv_order_type: 'martingale' }, 'BTC'],
    ['any other by its pair', { base: 'ETH' }, 'ETH'],
  ])('show %s', (_, fields, coin) => {
    expect(shownCoin(signal({ ...fields, qv_order_data: { portfolio: [{ base: 'BTC' }] } }))).toBe(coin);
  });
  it('the usual bots of this edition are told of, others not', () => {
    const isShown = (type: string) =>
      isSupportedFeedItem({ type: 'follow_signal_info', result: signal({ qv_order_type: type }), timestamp: 0 });
    expect(['grid_v4', 'enhanced_aip', 'twap'].map(isShown)).toEqual([true, true, false]);
  });
});

describe('the user’s own bot like one that has ended', () => {
  // Two bots from this builder differ only in id unless a case says otherwise, so they count as
  // similar by default.
  const grid = (id: string, fields: object = {}) =>
    ({
      id,
      orderType: 'grid_v4',
      base: 'BTC',
      quote: 'USDT',
      copyFrom: '',
      exchangeGridV4Order: { high: 80000, low: 60000, number: 20 },
      ...fields,
    }) as unknown as BotOrder;
  const ended = grid('1');
  // The copy has a different upper price, 81000, so only its `copyFrom` can make it win over the
  // identical grid 2. Nothing was copied from bot 9, so there the equal settings decide, although
  // grid 2 comes second in the list. Another base coin rules a bot out.
  it('a copy goes before one that only looks the same', () => {
    const copy = grid('3', { copyFrom: '1', exchangeGridV4Order: { high: 81000, low: 60000, number: 20 } });
    expect(findFollower([grid('2'), copy], ended)?.id).toBe('3');
    expect(findFollower([copy, grid('2')], grid('9'))?.id).toBe('2');
    expect(findFollower([grid('2', { base: 'ETH' })], ended)).toBeUndefined();
  });
  // Coins have to be matched by name and not by position. The second check keeps the same coins
  // but shifts the shares from 50/50 to 40/60, which is enough to make the baskets differ.
  it('baskets are alike whatever the order of their coins', () => {
    const basket = (...coins: object[]) =>
      ({ orderType: 'smart_rebalance', exchangeSROrder: { subType: 'multi', coins } }) as unknown as BotOrder;
    const [btc, eth] = [
      { base: 'BTC', percent: 0.5 },
      { base: 'ETH', percent: 0.5 },
    ];
    expect(isSimilar(basket(btc, eth), basket(eth, btc))).toBe(true);
    expect(isSimilar(basket(btc, eth), basket({ ...btc, percent: 0.4 }, { ...eth, percent: 0.6 }))).toBe(false);
  });
});

it('only contacts that can be used are shown', () => {
  const contact = (contact_type: string, contact_code: string) => ({ contact_type, contact_code, contact_image: null });
  // One entry for each reason to drop a contact: an empty code, an unknown type, and a KakaoTalk
  // code that isn't a web address. A Telegram contact passes with a bare name.
  const contacts = [
    contact('telegram', 'ann'),
    contact('line', ''),
    contact('fax', '555'),
    contact('kakaotalk', 'tel:555'),
    contact('kakaotalk', 'https://chat.zorvik.test/ann'),
  ];
  const shown = contactsOf({ contacts }).map(({ contact_code: code }) => code);
  expect(shown).toEqual(['ann', 'https://chat.zorvik.test/ann']);
  // Contacts that aren't a list count as none and don't throw.
  expect(contactsOf({ contacts: 'none' })).toEqual([]);
});

// The search ignores case and surrounding spaces, and an empty one keeps everybody who can be
// copied. "Lee the silent" matches "LEE" but is missing from every row, because that expert
// doesn't show their bots.
it.each([
  ['', ['Ann Lee', 'BO']],
  ['LEE', ['Ann Lee']],
  [' bo ', ['BO']],
  ['zoe', []],
])('experts to copy, by "%s"', (search, names) => {
  const expert = (display_name: string, publish_type = 'postAndShowOrder') => ({
    user_id: display_name,
    display_name,
    publish_type,
    followed: false,
  });
  const all = [expert('Ann Lee'), expert('Lee the silent', 'postAndNotShowOrder'), expert('BO')];
  expect(findExperts(all, search).map(({ display_name: name }) => name)).toEqual(names);
});
