/*
 * Checks through the whole trade API that a withdrawal with an unknown status still reaches the
 * list, with its raw status kept and no converted one.
 */
import { firstValueFrom } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { createTradeAPI } from './TradeAPI';
import { installTrader } from './testing';

beforeEach(() => installTrader());

it('lists a withdrawal whose state is new to the app: missing, it would be sent again', async () => {
  // As a number, this amount would be printed as 1e-7, so the test also shows that amounts stay
  // texts.
  const sent = { id: '1', currency: 'BTC', timestamp: 1, type: 'WITHDRAW', amount: '0.0000001' };
  new TestServer(() => ({ body: { code: 0, data: [{ ...sent, status: 'ON_HOLD' }] } }));
  const api = createTradeAPI({ market: 'vuruduz2', cloudKeyId: '' });
  const [record] = await firstValueFrom(api.fetchDepositWithdrawHistoryV2('', 'withdraw'));
  expect(record).toMatchObject({ id: '1', amount: '0.0000001', statusInner: 'ON_HOLD', canCancel: false });
  expect(record?.status).toBeUndefined();
});
