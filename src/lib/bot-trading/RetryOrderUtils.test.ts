/*
 * Runs the restore check for a stopped grid against a fake server and compares both the verdict
 * and the number of balance questions sent. `check` builds the answers, the API and the closed
 * order, then waits for the first result. The balances stay at 0.5 BTC and 40 USDT, so a row's
 * outcome depends on its grid data and `needs`.
 */
import { firstValueFrom, of } from 'rxjs';
import { TestServer } from '../common/testing';
import { createTradeAPI } from '../trade/api/TradeAPI';
import { installTrader } from '../trade/api/testing';
import { serverBot } from '../trade/fixtures';
import { orderOf } from '../trade/profit/testing';
import { RetryOrderUtils } from './RetryOrderUtils';
import { $st } from './testing';

const GRID = { top: '200', bottom: '100', row: 10, per_volume: '0.1', can_retry: true };
const balance = (free: string) => ({ free, used: '0', total: free });

/**
 * Checks whether a stopped grid may run again. `needs` is the service's answer about the coins that the grid needs;
 * without it, the service refuses the request. `rest` changes the grid's record.
 */
async function check(data: object, { needs, rest }: { needs?: object; rest?: object } = {}) {
  const answers: Record<string, unknown> = {
    full_balance: { trade: { currencies: { BTC: balance('0.5'), USDT: balance('40') } }, prices: {}, total: {} },
    get_tickers_index: [{ symbol: 'BTC/USDT', exchange: 'zorvik.v2', price: '150' }],
    check_grid_balance_enough: needs,
  };
  const server = new TestServer(({ url = '' }) => {
    // With `needs` undefined the key is still found, but its falsy answer leads to the same error
    // reply as an unknown URL.
    const name = Object.keys(answers).find((each) => url.includes(each));
    return name && answers[name]
      ? { body: { code: 0, data: answers[name] } }
      : { body: { code: -1, message: 'error_exchange_busy' } };
  });
  const api = createTradeAPI({ market: 'zorvik.v2', cloudKeyId: 'key' });
  api.queryTickerByRest = () => of({ latest: 150 } as never);
  const order = orderOf(serverBot('grid', { ...GRID, ...data }, { status: 'closed', ...rest }));
  const answer = await firstValueFrom(RetryOrderUtils.checkGridOrderRestore(order, api, $st));
  return [answer, server.requests.filter(({ url }) => url?.includes('check_grid')).length];
}

beforeEach(() => installTrader());

// In the second row, 0.6 needed less 0.5 free leaves 0.1 BTC, yet the result stays true. In the
// fourth, 0.0101 is under the minimum of 0.05, so no question is sent.
test.each([
  ['may run again', {}, { need_base: '0.4', need_quote: '30' }, { result: true }, 1],
  [
    'needs more coins first',
    {},
    { need_base: '0.6' },
    { result: true, msg: 'trade_grid_balance_order_buy 0.1000 BTC' },
    1,
  ],
  ['is refused', {}, undefined, { result: false, msg: 'trade_error_grid_exchange_busy BTC USDT' }, 1],
  [
    'has orders that are too small by now',
    { per_volume: '0.0101' },
    {},
    { result: false, msg: 'trade_error_low_amount 0.05 BTC' },
    0,
  ],
  ['was stopped for good', { can_retry: false }, {}, { result: false }, 0],
])('a stopped grid that %s', async (_name, data, needs, answer, questions) => {
  // `toEqual` ignores undefined properties, so `{ result: true }` also matches an answer whose
  // `msg` is undefined.
  expect(await check(data, { needs })).toEqual([answer, questions]);
});
