/*
 * Checks the tax figures and the exported file of transactions around a change of year. The clock
 * is shifted before the sandbox starts, and the tests then move it on by command. Conversions are
 * made through the trade API by change, which answers what was really received, and the tax calls
 * or the export file must agree with these amounts. The zone that decides on the year is set in
 * the shared commonParam.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { taxCalls } from '@/features/tax/taxCalls';
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { measureServerTime } from '@/lib/common/serverTime';
import { servicePath } from '@/lib/common/wireHosts';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { EXPORT_PATHS } from '@/lib/trade/wireExports';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { call, command, send } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

const YEAR = 2031;

const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: '' });
const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);

let sandbox: Sandbox;
let user: SandboxUser;

// The sandbox starts in the evening of the last day of a year.
beforeAll(async () => {
  // The real function is kept before the spy replaces it, or the mock would call itself without
  // end.
  const { now } = Date;
  // The shift is fixed once, so the clock runs on from 23:00 UTC on 31 December 2031 instead of
  // standing still.
  const ahead = Date.UTC(YEAR + 1, 0, 1) - HOUR - now();
  jest.spyOn(Date, 'now').mockImplementation(() => now() + ahead);
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  await command(sandbox, 'reset');
  await command(sandbox, 'prices', { symbol: 'ETH/USD', price: '2000' });
  user = await useSandbox(sandbox, { USD: '5000', DOGE: '100' });
});
afterAll(() => sandbox.close());

const change = async (side: 'buy' | 'sell', amount: string, expected: string): Promise<SafeDecimal> => {
  // The amount is what is given away: USD for a purchase, ETH for a sale. The expected amount
  // fills the other side, and the result is read from that side too.
  const [base_amount, quote_amount] = side === 'buy' ? [expected, amount] : [amount, expected];
  const request = { side, base_coin: 'ETH', quote_coin: 'USD', base_amount, quote_amount, mode: 'convert' } as const;
  const order_id = await answer(api.createConvertOrder(request));
  const [order] = await answer(api.queryConvertOrders({ order_id }));
  return new SafeDecimal(side === 'buy' ? order?.base_amount : order?.quote_amount);
};

test('what is bought and sold in one step is taxed with its fees, in the year of the user’s own zone', async () => {
  const { commonParam } = getTradeDependencyInstance().getRunTimeHost();
  // After three more hours it is 02:00 UTC on 1 January, but 21:00 on 31 December at five hours
  // behind. Both conversions fall in 2031.
  commonParam.tz_offset = -5 * 3600;
  const bought = await change('buy', '1000', '0.4975');
  // In New York it is still the old year.
  await command(sandbox, 'clock', { advanceMs: 3 * HOUR });
  await answer(measureServerTime());
  const brought = await change('sell', bought.toString(), '990');
  const gain = brought.sub(1000);
  // 1000 USD were spent and about 990 come back. With 0 digits the gain may differ from -10 by
  // less than 0.5.
  expect(gain.toNumber()).toBeCloseTo(-10, 0);
  expect(await answer(taxCalls.figures(YEAR))).toMatchObject({ fifo: gain.toFixed(8), isEmpty: false });
  expect(await answer(taxCalls.figures(YEAR + 1))).toMatchObject({ isEmpty: true });
  // At UTC the sale belongs to 2032. The purchase alone is left in 2031, and it makes no taxable
  // figure.
  commonParam.tz_offset = 0;
  expect(await answer(taxCalls.figures(YEAR))).toMatchObject({ isEmpty: true });
});

test('the file of transactions has purchases, conversions and small balances, each with the coin of its fee', async () => {
  await change('buy', '1000', '0.4975');
  await answer(api.convertSmallBalances(['DOGE'], '1'));
  await command(sandbox, 'orders', { account: user.email, at: [Date.now()], symbols: ['BTC/USDT'] });
  // Advancing by 0 moves nothing and only answers the sandbox's present time, from which the
  // export's window is counted.
  const { time } = await command(sandbox, 'clock', { advanceMs: 0 });
  const headers = { authorization: `Bearer ${user.accessToken}` };
  const second = Math.floor(time / 1000);
  const body = { start_time: second - 86_400, end_time: second + 60 };
  await call(sandbox, servicePath('balanceApiHost') + EXPORT_PATHS.apply, { body, headers });
  // The export isn't asked for until half a minute has passed on the sandbox's clock.
  await command(sandbox, 'clock', { advanceMs: 30_000 });
  const { path } = await command(sandbox, 'exports', { account: user.email });
  // The first line holds the column names and is dropped.
  const [, ...lines] = (await send(sandbox, path, { method: 'GET' })).trim().split('\n');
  const cells = lines.map((line) => line.split(','));
  // The gaps in the pattern skip the first, third, fifth and seventh columns. arrayContaining
  // leaves the order of the lines open and allows further ones.
  expect(cells.map(([, type, , out, , came, , fee]) => [type, out, came, fee])).toEqual(
    expect.arrayContaining([
      ['convert', 'USD', 'ETH', 'USD'],
      ['small balance', 'DOGE', 'USDT', 'USDT'],
      [
        'trade',
        expect.stringMatching(/BTC|USDT/),
        expect.stringMatching(/BTC|USDT/),
        expect.stringMatching(/BTC|USDT/),
      ],
    ]),
  );
});
