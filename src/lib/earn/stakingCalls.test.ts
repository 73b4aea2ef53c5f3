/*
 * Checks how staking calls put pages together and fill gaps in answers, using a test server in
 * place of the service. Most tests let `answering` give one fixed answer to each request; the page
 * test computes its rows from the page number in the address, and counts the requests.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { installTrader } from '../trade/api/testing';
import { StakingApi } from './stakingCalls';

beforeEach(() => installTrader());
const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const answering = (data: unknown) => new TestServer(() => ({ body: { code: 0, data } }));

// There are 102 stakes in pages of 50, 50 and 2. A total of 102 ends the reading after three
// requests, and without a total the short third page does. With a total of 500 a fourth request is
// needed, whose empty page has null for its rows.
test.each([
  ['as many as there are', { total_rows: 102 }, 102, 3],
  ['until a page is empty', { total_rows: 500 }, 102, 4],
  ['until a page isn’t full when nobody tells how many there are', undefined, 102, 3],
])('reads stakes: %s', async (_, pagination, count, requests) => {
  const server = new TestServer(({ url }) => {
    const page = Number(new URL(url ?? '', 'http://a').searchParams.get('page_no'));
    const length = Math.max(0, Math.min(50, 102 - 50 * (page - 1)));
    const rows = Array.from({ length }, (_, row) => ({ txid: `${page} ${row}` }));
    return { body: { code: 0, data: { rows: rows.length ? rows : null, pagination } } };
  });
  const stakes = await answer(StakingApi.getActiveStaking(1));
  // The set drops repeated ids, so a page read twice would not make up for a missed one.
  expect([new Set(stakes.map(({ txid }) => txid)).size, server.requests.length]).toEqual([count, requests]);
});

// The same 50 rows come back for any page, and must not be added up.
test('a service that has only one page is not asked for ever', async () => {
  answering({ rows: Array.from({ length: 50 }, (_, row) => ({ txid: `${row}` })) });
  expect(await answer(StakingApi.getActiveStaking(1))).toHaveLength(50);
});

test('what an answer leaves out keeps nobody from staking or redeeming', async () => {
  answering({ rows: [{ txid: 'a' }] });
  expect(await answer(StakingApi.getActiveStaking(1))).toMatchObject([{ accountId: 1 }]);
  answering({});
  expect(await answer(StakingApi.getPenalty('a'))).toBe('0');
  expect(await answer(StakingApi.getProductDetail(1))).toMatchObject({ max_amount: 'Infinity' });
  answering(null);
  expect(await answer(StakingApi.getUserQuota())).toEqual([]);
  expect(await answer(StakingApi.getUserUnclaimedProfit('ETH', 1))).toEqual({});
  // Defaults stand in only for gaps in a good answer: an error code still has to reach the caller.
  new TestServer(() => ({ body: { code: 5 } }));
  await expect(answer(StakingApi.getPenalty('a'))).rejects.toMatchObject({ code: 5 });
});

test('redemptions are on their way until they have arrived, also where the service keeps them', async () => {
  const rows = ['pending', 'success'].map((status) => ({ txid: status, op_type: 'under-redeem', status }));
  answering({ rows });
  expect(await answer(StakingApi.getUnderRedeem(1))).toMatchObject([{ txid: 'pending' }]);
});
