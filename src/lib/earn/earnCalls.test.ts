/*
 * Checks the HTTP method, path and Authorization header that earn calls send, not how they read a
 * real answer. `requestOf` lets a call run against a `TestServer` with an empty successful body
 * and joins what was sent into one line of text. The table's titles double as the expected text,
 * completed by `TOKENS`.
 */
import { EMPTY, firstValueFrom, type Observable, of } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { installTrader } from '../trade/api/testing';
import { BCBotApi } from './autoBotCalls';
import { createOrderV2 } from './createDualOrder';
import type { DualProduct } from './dualFigures';
import { DualCoinMgrAPI } from './dualPreCalls';
import { DualCoinType, DualInvestTag } from './wireDual';

const product = { base: 'BTC', dual_type: DualCoinType.currency, strike: '9' } as DualProduct;
const order = { product, investment: '100', lowestAnnualized: '5', longestPeriod: '7' };

async function requestOf(call: Observable<unknown>): Promise<string> {
  // The observable was built before this server, as an argument, so the request must go out only
  // when `firstValueFrom` subscribes.
  const server = new TestServer(() => ({ body: { code: 0, data: {} } }));
  await firstValueFrom(call);
  const [path] = server.urlOf().split('FM_HOST')[1]?.split('?') ?? [];
  return `${server.requests[0]?.method?.toUpperCase()} ${path} ${server.header('Authorization')}`;
}

const TOKENS = 'Bearer access|spot';

it.each<[string, () => Observable<unknown>]>([
  ['GET /entrust/application/', () => DualCoinMgrAPI.getEntrustPermission()],
  ['GET /entrust/products/', () => DualCoinMgrAPI.queryEntrustProducts()],
  ['GET /entrust/invest/records/', () => DualCoinMgrAPI.queryEntrustRecords({ limit: 5 })],
  ['POST /entrust/invest/', () => DualCoinMgrAPI.investEntrust({ amount: '5' })],
  ['POST /dual/invest/', () => createOrderV2({ ...order, invest_tag: DualInvestTag.dualCoin })],
  ['POST /dual_auto/invest/', () => createOrderV2({ ...order, invest_tag: DualInvestTag.dualCoinAuto })],
  ['GET /dual_auto/copy/origin/invest/', () => BCBotApi.originOrderFromBot('7')],
])('%s', async (request, call) => {
  installTrader();
  expect(await requestOf(call())).toBe(`${request} ${TOKENS}`);
});

it('visitors see the strategies that others show', async () => {
  // A visitor has no user id, and the token stream ends without a value. The request must still go
  // out, and its missing header shows up as the text "undefined".
  installTrader({ getUserId: () => of(undefined), getTradingToken: () => EMPTY });
  expect(await requestOf(BCBotApi.originOrdersFromBot('7'))).toBe('GET /dual_auto/copy/origin/invests/ undefined');
});
