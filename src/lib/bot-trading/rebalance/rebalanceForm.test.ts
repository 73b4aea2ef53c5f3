/*
 * Checks the path from a rebalancing form to the request that creates a bot, and the helpers that
 * the form's screens use. The cases that refuse or send start from FORM and change a few fields;
 * userParams joins the form with its coins, and getCreateOrderRequest gives a request or a
 * refusal. Other tests cover the hook that edits coins, shares, setting texts, the coin search and
 * the order of published portfolios. Expected texts are message keys followed by their values, not
 * translated words.
 */
import { act, renderHook } from '@testing-library/react-native';
import { BTC_USDT } from '../../trade/api/testing';
import { $st, outcome } from '../testing';
import {
  calculateAvgPercent,
  coinsWithTooLittle,
  type SRCoinEntry,
  type SRSymbol,
  sumOfShares,
  USDTSymbol,
} from './portfolio';
import { rebalanceModeText } from './ruleTexts';
import { type SmartRebalanceForm, SmartRebalanceProcessor } from './SmartRebalanceProcessor';
import { SRAdvancedSettingData } from './SRAdvancedSettingData';
import { sortIndices, spotSections } from './SRChooseCoinTools';

/**
 * The balance has three decimals on purpose: 500.13 exceeds it by 0.001, which would go unnoticed
 * if the balance were rounded to cents first.
 */
const FORM: SmartRebalanceForm = {
  subType: 'multi_coins',
  amount: { moved: 'text', text: '100', slider: 0 },
  balance: '500.129',
  rebalanceEnable: true,
  rebalanceMode: 'periodic',
  rebalance_param: '900',
};

const symbolOf = (base: string): SRSymbol => ({ ...USDTSymbol, symbol: `${base}/USDT`, base, baseDisplay: base });
/**
 * An object can't hold a key twice, so the case with the same coin twice has to join two
 * portfolios.
 */
const portfolio = (shares: Record<string, string>): SRCoinEntry[] =>
  Object.entries(shares).map(([base, percent], index) => ({ index, symbol: symbolOf(base), percent }));
/**
 * Spreads the amount of FORM again because the outer spread is shallow: without it, "moved" and
 * "slider" would be lost.
 */
const invest = (text: string) => ({ amount: { ...FORM.amount, text } });

const { userParams, useUserParams, getCreateOrderRequest } = SmartRebalanceProcessor;

const HALVES = portfolio({ BTC: '0.5', USDT: '0.5' });
/**
 * Shares of 0.1 add up to 0.4 for 4 coins and 2.1 for 21, so these cases also fix an order: the
 * least investment and the number of coins are reported before a wrong sum.
 */
const manyCoins = (count: number) =>
  portfolio(Object.fromEntries(Array.from({ length: count }, (_, index) => [`C${index}`, '0.1'])));

// The least investment is 10 USDT for each coin: 20 for two, 40 for four, hence 39.99 is refused.
// With 21 coins, 400 is enough and within the balance, so only their number is wrong. A sum below
// 1 (0.9999) gets the same text as one above it, and the excess in the last decimals of
// 0.70000000000000000001 would vanish in a double. Two BTC shares of 0.5 make a whole, which
// leaves the repeated coin as the only error.
test.each<[string, Partial<SmartRebalanceForm>, SRCoinEntry[]]>([
  ['trade_params_not_fill_enough', invest(''), HALVES],
  ['trade_params_not_fill_enough', invest('0'), HALVES],
  [
    'smart_rebalance_to_choose_coin',
    { subType: 'double_coins' },
    [...portfolio({ BTC: '1' }), { index: 1, percent: '0' }],
  ],
  ['smart_rebalance_coin_need_more 2', {}, portfolio({ BTC: '1' })],
  ['smart_rebalance_coin_need_less 20', { ...invest('400') }, manyCoins(21)],
  // For an investment that is both too small and more than the balance, the error is that it is too small.
  ['trade_error_low_cost 20 USDT', { ...invest('15'), balance: '10' }, HALVES],
  ['trade_error_low_cost 40 USDT', invest('39.99'), manyCoins(4)],
  ['trade_error_balance_not_enough', invest('500.13'), HALVES],
  ['smart_rebalance_percent_can_not_more_than_one', {}, portfolio({ BTC: '0.3', ETH: '0.3', SOL: '0.3999' })],
  ['smart_rebalance_percent_can_not_more_than_one', {}, portfolio({ BTC: '0.3', ETH: '0.70000000000000000001' })],
  ['smart_rebalance_can_not_has_same_coin', {}, [...portfolio({ BTC: '0.5' }), ...portfolio({ BTC: '0.5' })]],
])('refuses with "%s"', (text, change, coins) => {
  expect(outcome(() => getCreateOrderRequest(userParams({ ...FORM, ...change }, coins), $st))).toBe(text);
});

test('sends shares that add up to exactly 1, with the trigger prices of their coins', () => {
  const coins = portfolio({ BTC: '0.1', ETH: '0.2', SOL: '0.7' });
  const [btc, ...others] = coins as [SRCoinEntry, ...SRCoinEntry[]];
  // Only one coin waits for a price, so the request must show these two keys on BTC and on no
  // other coin.
  const waiting = { ...btc, condition: '90000', condition_direction: '-1' };
  // Services can't read "100.".
  const request = getCreateOrderRequest(userParams({ ...FORM, ...invest('100.') }, [waiting, ...others]), $st);
  // The round trip through JSON compares what is really sent: undefined keys disappear and objects
  // with a toJSON become its result.
  expect(JSON.parse(JSON.stringify(request))).toEqual({
    type: 'smart_rebalance',
    subType: 'multi_coins',
    quote: 'USDT',
    investment: '100',
    portfolio: [
      { base: 'BTC', percent: '0.1', condition: '90000', condition_direction: '-1' },
      { base: 'ETH', percent: '0.2' },
      { base: 'SOL', percent: '0.7' },
    ],
    rebalance_enabled: true,
    rebalance_param: '900',
    rebalance_trigger_type: 'periodic',
  });
});

test('a form of two coins keeps the places that it began with', async () => {
  const { result } = await renderHook(() => useUserParams({ ...FORM, subType: 'double_coins', ...invest('') }));
  // The least sum is already 20 with no coin chosen, since it counts the two places and not the
  // coins in them.
  expect(result.current.params).toMatchObject({ minInvest: '20', validCount: 0, investState: { state: 'small' } });
  await act(() => result.current.updateCoin({ index: 1, symbol: BTC_USDT, percent: '0.5' }));
  // Place 0 stays first and empty. If the chosen coin moved up into it, the user's second field
  // would jump to the first.
  expect(result.current.params.coins).toEqual([
    { index: 0, percent: '0' },
    { index: 1, symbol: BTC_USDT, percent: '0.5' },
  ]);
  expect(result.current.params.validCount).toBe(1);
});

test('a share below the least order of its market is not bought', () => {
  const none = { min: null, max: null };
  const limit = { amount: none, price: none, cost: { min: 5, max: null }, spending: none, dumping: none };
  // USDT doesn't get the minimum of 5: it is the money that pays, and its share of 0.1 must not be
  // reported although ETH and XRP with the same share are.
  const shares = portfolio({ BTC: '0.7', ETH: '0.1', XRP: '0.1', USDT: '0.1' }).map((coin) =>
    coin.symbol?.base === 'USDT' ? coin : { ...coin, symbol: { ...symbolOf(coin.symbol?.base ?? ''), limit } },
  );
  const unbought = (invest: string) => coinsWithTooLittle(shares, invest).map(({ symbol }) => symbol?.base);
  // A tenth of 49.99 is 4.999, below 5; a tenth of 50 is exactly 5, and that is enough.
  expect([unbought('49.99'), unbought('50')]).toEqual([['ETH', 'XRP'], []]);
});

test.each([2, 3, 6, 7, 8, 9, 10])('even shares of %i coins are a whole', (count) => {
  // One over 3, 6, 7 or 9 has no finite decimal form, so the last share takes what the equal ones
  // leave of 1. It must stay above zero, or the last coin would get nothing.
  const [each, last] = calculateAvgPercent(count);
  const shares = [...Array(count - 1).fill(each), last].map((percent) => ({ percent }));
  expect(sumOfShares(shares).toString()).toBe('1');
  expect(Number(last)).toBeGreaterThan(0);
});

test('settings read as they are offered, and others as what they are', () => {
  const { getSheetThresholdRatioDisplay, generateHighlightThresholdRatioItems } = SRAdvancedSettingData;
  // Matched by value and not by text: "0.0100" finds the offered "0.01" and takes over its
  // spelling.
  expect(getSheetThresholdRatioDisplay('0.0100')).toMatchObject({ title: '1%', value: '0.01' });
  expect(getSheetThresholdRatioDisplay('0.015')).toEqual({ title: '1.5%', value: '0.015', isHighlight: false });
  expect(getSheetThresholdRatioDisplay('')).toBeUndefined();
  const lit = generateHighlightThresholdRatioItems(0.01).filter(({ isHighlight }) => isHighlight);
  expect(lit.map(({ title }) => title)).toEqual(['1%']);
  // An interval of five minutes is shown, but not offered.
  expect(SRAdvancedSettingData.getSheetMomentumPeriodDisplay('300', $st)?.title).toBe('5strateg_Min 5');
  expect(SRAdvancedSettingData.generateHighlightMomentumPeriodItems('300', $st)).toHaveLength(8);
  // A time without a name of its own comes back as its bare number of seconds.
  expect([3600, 7200].map((time) => SRAdvancedSettingData.formatTimeNumber(time, $st))).toEqual([
    '1strateg_Hour 1',
    '7200',
  ]);
});

test.each([
  [true, 'periodic', '900', 'sr_rebalance_strategy_mode 15strateg_Min 15'],
  [true, 'periodic', '86400', 'sr_rebalance_strategy_mode 24strateg_Hour 24'],
  [true, 'threshold', '0.0025', 'sr_enter_alert_trigger_threshold_desc 0.25%'],
  [false, 'periodic', '900', 'sr_rules_modify_by_time_interval_none'],
] as const)('a rule (%s, %s, %s) reads "%s"', (rebalance_enabled, rebalance_trigger_type, rebalance_param, text) => {
  expect(rebalanceModeText({ rebalance_enabled, rebalance_trigger_type, rebalance_param }, $st)).toBe(text);
});

test('coins to choose from', () => {
  // Of these four, only SOL/USDT and BTC/USDT may be found: one of the others is quoted in USD,
  // one is leveraged.
  const symbols = ['SOL/USDT', 'BTC/USDT', 'BTC/USD', 'BTC3P/USDT'].map((symbol) => {
    const [base = '', quote = ''] = symbol.split('/');
    return { ...BTC_USDT, symbol, base, baseDisplay: base, quote, isLeverage: base === 'BTC3P' };
  });
  const found = (search: string, except?: SRSymbol[]) =>
    spotSections(symbols, search, except).map(({ name, data }) => `${name} ${data.map(({ base }) => base)}`);
  // USDT is no market in the list, yet it can be chosen, because a portfolio may hold the quote
  // coin itself.
  expect(found('')).toEqual(['top_cap_coin BTC,USDT', 'other_coins SOL']);
  expect(found(' sol ')).toEqual(['other_coins SOL']);
  // The excluded SOL is another object than the one in the list, so coins are matched by their
  // fields and not by identity. A section left empty is dropped with its heading.
  expect(found('', [USDTSymbol, symbolOf('SOL')])).toEqual(['top_cap_coin BTC']);
  expect(found('nothing')).toEqual([]);
});

test('published portfolios stand in the order that was asked for, whatever form their figures have', () => {
  const index = {
    title: '',
    description: '',
    publisher: '',
    publisher_image: '',
    portfolio: [],
    change_7d: 0,
    change_30d: 0,
  };
  // Compared as texts, 9 would come before 10 in a descending order; the changes mix numbers and
  // texts, one of them negative.
  const list = [
    { ...index, index_id: 'a', order_count: 9, change_180d: '0.25', create_time: 1 },
    { ...index, index_id: 'b', order_count: 10, change_180d: 0.5, create_time: 3 },
    { ...index, index_id: 'c', order_count: 2, change_180d: '-0.7', create_time: 4 },
  ];
  const order = (filter: 'trending' | 'profit' | 'publishedTime') =>
    sortIndices(list, filter)
      .map((each) => each.index_id)
      .join('');
  expect([order('trending'), order('profit'), order('publishedTime')]).toEqual(['bac', 'bac', 'cba']);
});
