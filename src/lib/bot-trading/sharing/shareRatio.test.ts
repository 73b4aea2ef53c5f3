/*
 * Tests sharing from both ends: the pure checks and links first, then the calls that read a shared
 * bot, and last the form hook from loading to sending. A `TestServer` stands in for the service
 * wherever a call is made, so the tests can look at the requests as well as the results. Each test
 * starts from the trader that `beforeEach` installs, whose hosts include the one that links need.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { firstValueFrom } from 'rxjs';
import { hosts } from '../../common/dependency';
import { TestServer } from '../../common/testing';
import { installTrader } from '../../trade/api/testing';
import { SERVER_BOTS } from '../../trade/fixtures';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { GridV4FuturesShareRatio } from './GridV4FuturesShareRatio';

const { getOrderInfoByShareId, getShareUriBySharedId, tpslAvailableCheck, useSharedInfo } = GridV4FuturesShareRatio;

const { SR, gridV5, gridV4Futures, martingale } = ExchangeOrderType;

beforeEach(() => {
  installTrader();
  // Read once between the two installs, so that the second one hands out a fixed copy. Without a
  // `shareHost`, `getShareUriBySharedId` returns undefined and the link tests would have nothing
  // to compare.
  const known = { ...hosts(), shareHost: 'https://share' };
  installTrader({ getRunTimeHost: () => known });
});

const byPrice = { profit_stop_type: 'price', loss_stop_type: 'price_limit' } as const;

// The last two columns are `tpAvailable` and `slAvailable`. A price equal to a stop hasn't reached
// it, as the row with 100 for all three shows. At 121 without a trend only the stop-loss is taken,
// since the take-profit by price counts only for long and short.
it.each([
  ['a long grid above its take-profit', 'long', 111, { trailing: 110, stop: 90 }, false, true],
  ['a long grid below its stop-loss', 'long', 89, { trailing: 110, stop: 90 }, true, false],
  ['a long grid at both of them', 'long', 100, { trailing: 100, stop: 100 }, true, true],
  ['a short grid below its take-profit', 'short', 89, { trailing: 90, stop: 110 }, false, true],
  ['a short grid above its stop-loss', 'short', 111, { trailing: 90, stop: 110 }, true, false],
  ['no trend, above the upper stop-loss', 'no_trend', 121, { trailing: 110, stop: 90, stopHigh: 120 }, true, false],
  ['no trend, below the lower one', 'no_trend', 89, { trailing: 80, stop: 90, stopHigh: 120 }, true, false],
  ['no stops', 'short', 111, {}, true, true],
  [
    'stops by amount',
    'long',
    111,
    { trailing: 110, stop: -0.2, profit_stop_type: 'profit_amount', loss_stop_type: 'profit_ratio' },
    true,
    true,
  ],
  ['a stop-loss that keeps what was won', 'long', 111, { stop: 20, loss_stop_type: 'profit_amount' }, true, false],
  ['a price that is not known yet', 'long', 0, { trailing: 110, stop: 90 }, true, true],
] as const)('stops can be set: %s', (_, trend, currentPrice, stops, tpAvailable, slAvailable) => {
  // A row's own stop types come last and replace the two by price.
  const order = { ...byPrice, ...stops };
  expect(tpslAvailableCheck({ currentPrice, trend, order })).toEqual({ tpAvailable, slAvailable });
});

// The slash in `a/1` must become `%2F`, or it would add a step to the path. Without a locale the
// link has no query at all.
it.each([
  [SR, 'en', 'https://share/sr/a%2F1?l=en'],
  [gridV5, undefined, 'https://share/a/a%2F1'],
  [gridV4Futures, 'en', 'https://share/s/a%2F1?l=en'],
])('the link of a shared %s', (orderType, locale, link) => {
  expect(getShareUriBySharedId({ sharedId: 'a/1', locale, orderType })).toBe(link);
});

/**
 * There is no `extra_data` here, so the code in the result comes from the top-level `share_code`.
 */
const shared = {
  unique_id: 'share',
  qv_order_id: 'bot',
  qv_order_type: SR,
  user_id: '7',
  nick_name: 'Ann',
  shared_ration: '0.1',
  share_code: 'ANN',
  order_create_time: 1_700_000_000_000,
  order_data: { payload: SERVER_BOTS.SR },
};

test('an id from a link adds nothing to the question, and leads to the bot', async () => {
  const server = new TestServer(() => ({ body: { code: 0, data: shared } }));
  const bot = await firstValueFrom(getOrderInfoByShareId('1&client_id=#x'));
  const query = new URL(server.urlOf()).searchParams;
  // Pasted into the address unescaped, this id would add a second `client_id` and cut off the rest
  // at `#`. One `client_id` and an intact `unique_id` show that it travelled as a value.
  expect([query.get('unique_id'), query.getAll('client_id')]).toEqual(['1&client_id=#x', ['client']]);
  expect(bot).toMatchObject({ order_share_id: 'share', share_code: 'ANN', user_info: { nickname: 'Ann' } });
  expect(bot.parseOrder).toMatchObject({ id: 'bot', orderType: SR });
});

// One type exists but can't be shared, the other is unknown; both fail the same list. The error is
// a bare string, hence `toBe`.
test.each([martingale, 'made_up'])('a shared %s is refused', async (qv_order_type) => {
  new TestServer(() => ({ body: { code: 0, data: { ...shared, qv_order_type } } }));
  await expect(firstValueFrom(getOrderInfoByShareId('1'))).rejects.toBe('error order type');
});

describe('how a bot is shared', () => {
  const open = async (orderType: ExchangeOrderType, info: object = {}) => {
    // One server answers everything: the program's terms for addresses with `/rule/`, and the
    // share for all others, including the submission.
    const server = new TestServer(({ url }) => ({
      body: { code: 0, data: url?.includes('/rule/') ? { benefit_rate: '0.2' } : { unique_id: 'share', ...info } },
    }));
    const hook = renderHook(
      ({ orderId, referralCode }: { orderId: string; referralCode?: string }) =>
        useSharedInfo({ orderId, orderType, referralCode }),
      { initialProps: { orderId: 'bot' } as { orderId: string; referralCode?: string } },
    );
    // The setters do nothing until the share has loaded, so changes made earlier would be lost.
    await waitFor(() => expect(hook.result.current.data).toBeDefined());
    return { ...hook, server };
  };

  // Percentages are divided by 100 before the check. A fee of 0.06% is 0.0006: above the futures
  // limit of 0.0005, but within 0.0005 to 0.001 for the other types. 0 passes although it lies
  // below both fee ranges, because it isn't sent.
  it.each([
    [gridV4Futures, 0.05, 30, {}],
    [gridV4Futures, 0.06, 31, { fee: 'input error', ratio: 'input error' }],
    [gridV4Futures, 0, 0, {}],
    [SR, 0.06, 0, {}],
    [SR, 0.04, -1, { fee: 'input error', ratio: 'input error' }],
  ] as const)('%s takes a fee of %s%% and a part of %s%%: %j', async (orderType, fee, ratio, errors) => {
    const { result } = await open(orderType);
    act(() => {
      result.current.setFeeRate(fee);
      result.current.setSharedProfit(ratio);
    });
    // `toEqual` ignores undefined fields, so `{}` stands for no error in either rate.
    expect(result.current.errorMsg).toEqual(errors);
  });

  it('sends what was chosen, with the code of its owner even when that came late', async () => {
    const { result, rerender, server } = await open(gridV4Futures, { fee_rate: '0.0003', shared_ration: '0.1' });
    expect(result.current.dataForUI).toMatchObject({ fee: '0.03', ratio: '10', shareUri: 'https://share/s/share' });
    // The loaded share has no code, so the hook fills in the referral code at each render, even
    // one that arrives after loading.
    rerender({ orderId: 'bot', referralCode: 'ANN' });
    act(() => {
      result.current.setFeeRate(0);
      result.current.setIsPrivate();
      result.current.setAllowParamsModify();
    });
    // `submit` holds the data of its own render, so it has to be taken from `result.current` after
    // the changes.
    await act(() => firstValueFrom(result.current.submit()));
    // The fee of 0 became undefined, which JSON leaves out, while the untouched ratio is still
    // sent.
    expect(JSON.parse(server.requests.at(-1)?.data)).toEqual({
      qv_order_id: 'bot',
      qv_order_type: gridV4Futures,
      share_ratio: 0.1,
      allow_parameter_hidden: true,
      extra_data: { share_code: 'ANN', is_private: 1 },
    });
  });

  it('sends nothing out of range, and nothing of one bot for another', async () => {
    const { result, rerender, server } = await open(SR);
    act(() => result.current.setSharedProfit(31));
    const sent = server.requests.length;
    // 31% is 0.31, over the limit of 0.3. The error comes before any call is made, so the count of
    // requests stays the same.
    await expect(firstValueFrom(result.current.submit())).rejects.toMatchObject({ code: -1, message: 'input error' });
    expect(server.requests).toHaveLength(sent);
    rerender({ orderId: 'other' });
    // The answer for the first bot must not show under the new id, not even while the new one
    // loads.
    expect(result.current.data).toBeUndefined();
    await waitFor(() => expect(result.current.dataForUI.ratio).toBe(''));
  });
});
