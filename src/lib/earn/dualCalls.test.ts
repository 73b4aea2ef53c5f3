/*
 * Checks that calls for lists give an empty list when the service succeeds but sends no data.
 */
import { firstValueFrom, map, type Observable } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { installTrader } from '../trade/api/testing';
import { DCMV2 } from './dualCalls';

it.each<[string, () => Observable<unknown>]>([
  ['take-profit products', DCMV2.queryTakeProfitProducts],
  [
    'past investments',
    () => DCMV2.queryInvestRecordsV2History({ limit: 10, page_token: '' }).pipe(map(({ records }) => records)),
  ],
])('an answer without data means that there are no %s', async (_, ask) => {
  installTrader();
  // The readers' parameter defaults replace only undefined, so this null must be turned into
  // undefined before it reaches them.
  new TestServer(() => ({ body: { code: 0, data: null } }));
  expect(await firstValueFrom(ask())).toEqual([]);
});
