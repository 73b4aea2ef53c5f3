/*
 * Runs each invitation hook in a test page against a fake server, then compares what the hook
 * returns and which address and token it used. The table covers hooks that read once; paging and
 * the case without a request have tests of their own.
 */
import { act, waitFor } from '@testing-library/react-native';
import { settled, TestServer } from '@/lib/common/testing';
import { openPage } from '@/ui/testing';
import {
  useInviteInfo,
  useInviteList,
  useMonthlyStats,
  useQueryMyInviteCount,
  useQueryMyRebateList,
  useQueryTotalRebate,
  useReferralSummary,
} from './invitationHooks';
import { useQueryRebate } from './rebates';

/**
 * The page draws nothing and stores the hook's value on every render, so `result.current` is the
 * latest one. The server gives the same answer to each request.
 */
function open<T>(hook: () => T, answer: unknown) {
  const server = new TestServer(() => ({ body: { code: 0, data: answer } }));
  const result: { current?: T } = {};
  openPage(
    () => {
      result.current = hook();
      return null;
    },
    {},
    { accountInfo: { userId: 'ann' } },
  );
  return { result, server };
}

/**
 * Months must be compared as numbers: as text, "12/2023" would come after "1/2024" and so count as
 * newer.
 */
const month = (date_time: string) => ({ date_time });
/**
 * The server's entry has an `id` as well, which the reader is expected to drop.
 */
const rebate = { coin: 'BTC', timestamp: 5, value: '0.1' };

// Some services want the plain token, others "Bearer" in front of it.
test.each<[string, () => { data?: unknown }, RegExp, string, unknown, unknown]>([
  ['who was invited', useInviteInfo, /\/strategy\/v1.8\/share_grid\/my_referrals\?/, 'access', [5], [5]],
  ['a summary', useReferralSummary, /\/rebate\/api\/referrals\/summary\/\?/, 'Bearer access', { n: 1 }, { n: 1 }],
  [
    'months, newest first',
    useMonthlyStats,
    /\/monthly_stats\?/,
    'access',
    [month('12/2023'), month('1/2024'), month('3/2024')],
    [month('3/2024'), month('1/2024'), month('12/2023')],
  ],
  [
    'the sum of an empty list',
    () => useQueryTotalRebate(7, '20'),
    /\/bapi\/v1\/commission\/\?.*from=7$/,
    'Bearer access',
    [],
    expect.objectContaining({ total: '0' }),
  ],
  ['each rebate', useQueryMyRebateList, /\/rebates\/\?.*limit=500$/, 'Bearer access', [{ ...rebate, id: 1 }], [rebate]],
  [
    'earnings of somebody without any',
    useQueryRebate,
    /\/rebate_full\?/,
    'Bearer access',
    null,
    expect.objectContaining({ total: '0', yesterday: '0', invited: 0 }),
  ],
  ['no counts', useQueryMyInviteCount, /\/users\/\?/, 'Bearer access', null, { childNode: '0', totalNode: '0' }],
])('%s', async (_, hook, url, token, answer, told) => {
  const { result, server } = open(hook, answer);
  await waitFor(() => expect(result.current?.data).toEqual(told));
  expect([server.urlOf(), server.header('Authorization')]).toEqual([expect.stringMatching(url), token]);
});

test('at the lowest level nobody asks what was earned', async () => {
  const { server } = open(() => useQueryTotalRebate(undefined, '0'), []);
  // Without this wait the check would pass before a request had a chance to go out.
  await act(settled);
  expect(server.requests).toEqual([]);
});

test('the list of friends goes on after its last one', async () => {
  // With `has_more` set, the id of the last item, 8, becomes the token of the next page and is
  // sent as `last_id`.
  const { result, server } = open(useInviteList, { data: [{ id: 9 }, { id: 8 }], has_more: true });
  act(() => result.current?.setParams({}));
  await waitFor(() => expect(result.current).toMatchObject({ hasMore: true, next_page_token: '8' }));
  act(() => result.current?.setParams({ next_page_token: '8' }));
  await waitFor(() => expect(server.urlOf()).toMatch(/limit=20&last_id=8$/));
});
