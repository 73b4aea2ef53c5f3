/*
 * Tests the fund through the app's own library, on a sandbox whose clock can be moved on by hours.
 * Before each test the sandbox is reset, a user with 1000 USDT enters, and the clock goes to noon
 * in UTC. Operations then run at chosen times of the day, and their effect is read back from the
 * fund, the balances and the list of transactions.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { DAY, HOUR } from '@/lib/common/durations';
import { measureServerTime, now } from '@/lib/common/serverTime';
import { servicePath } from '@/lib/common/wireHosts';
import { queryFundCoins, redemptionFee } from '@/lib/earn/fundFigures';
import { FMTradType, type FundOutcome, operateFund } from '@/lib/earn/fundOperation';
import { coinDeposits } from '@/lib/trade/api/coinDeposits';
import { FUND_REFUSALS } from '@/lib/trade/wireDeposits';
import { DEPOSIT_PATHS } from '@/lib/trade/wirePaths';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command, send } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

let sandbox: Sandbox;
let user: SandboxUser;
/**
 * Not set back between tests, so that no two operations of this file share an id.
 */
let id = 0;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
afterAll(() => sandbox.close());
beforeEach(async () => {
  await command(sandbox, 'reset');
  user = await useSandbox(sandbox, { USDT: '1000' });
  // Noon is far from midnight, around which the fund refuses operations.
  await waitUntil(12 * HOUR);
});

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });

/** Moves the clock on to a time of the day, in UTC. */
async function waitUntil(timeOfDay: number): Promise<void> {
  // The distance is worked out from `now()`, so the server's time has to be measured first. It is
  // measured again after the jump, or `now()` would still tell the old time.
  await answer(measureServerTime());
  // Only ever moves forward, by less than a day. From 12:00 to 01:00 it is (24 + 1 - 12) % 24 = 13
  // hours; without the added day it would be negative. At exactly the wanted time it moves by 0.
  await command(sandbox, 'clock', { advanceMs: (DAY + timeOfDay - (now() % DAY)) % DAY });
  await answer(measureServerTime());
}

const operate = (type: FMTradType, amount: string, coin = 'USDT'): Promise<FundOutcome> =>
  answer(operateFund(coinDeposits, { type, id: String((id += 1)), coin, amount }));

const inFund = async () => {
  const coin = (await answer(queryFundCoins())).find((each) => each.coin === 'USDT');
  if (!coin) throw new Error('The fund has no USDT');
  return coin;
};

/**
 * `free` is undefined when the trade account has no USDT. `all` is worth in USD and also counts
 * what is in the fund.
 */
async function balance(): Promise<{ free?: string; all: string }> {
  const { trade, total } = await answer(AssetAPILib.fetchFullBalance());
  return { free: trade.currencies.USDT?.free, all: total.total_in_usd };
}

it('interest comes from the second midnight on, waits in the fund, and leaves it when it is collected', async () => {
  const before = await totals();
  expect(await operate('Invest', '500')).toEqual({ state: 'done' });
  // From noon to 01:00 only one midnight passes, so there is no interest yet.
  await waitUntil(HOUR);
  expect(await inFund()).toMatchObject({ total: '500', hold: '0', interestAmount: '0' });
  // Goes by way of midnight, 23 hours and then 1, because asking for 01:00 at exactly 01:00 would
  // not move the clock.
  await waitUntil(0);
  await waitUntil(HOUR);
  expect(await inFund()).toMatchObject({ interestAmount: '0.1', interestGranted: '0.1', interestCollected: '0' });
  // Interest that waits to be collected belongs to the user, but can't be spent yet.
  expect(await balance()).toEqual({ free: '500', all: '1000.10000000' });

  expect(await operate('Collect', '0.1')).toEqual({ state: 'done' });
  // The first collection took all of the 0.1, so nothing is left for a second one.
  expect(await operate('Collect', '0.1')).toMatchObject({ state: 'refused', failure: { code: FUND_REFUSALS.tooMuch } });
  expect(await inFund()).toMatchObject({ total: '500', interestAmount: '0', interestCollected: '0.1' });
  // Collecting moves the 0.1 to the free balance, but the total stays, as it had counted the
  // interest already.
  expect(await balance()).toEqual({ free: '500.1', all: '1000.10000000' });
  expect(await totals()).toBe(before);
});

it('the fee that is worked out from fresh positions is the one that is taken', async () => {
  await operate('Invest', '300');
  // Puts a midnight between the two investments, so that they differ in age when the fee is worked
  // out.
  await waitUntil(HOUR);
  await operate('Invest', '200');
  const fee = redemptionFee(await inFund(), '400').toString();
  expect(fee).toBe('0.02');
  await operate('Redeem', '400');
  // The coin may be a list or, as below, a single name. The newest transaction comes first.
  const moves = await answer(coinDeposits.queryFMTransactions({ coin: ['BTC', 'USDT'] }));
  expect(moves.map(({ depositType, amount }) => `${depositType} ${amount}`)).toEqual([
    'REDEEM 400',
    'INVEST 200',
    'INVEST 300',
  ]);
  expect(moves[0]).toMatchObject({ fee });
  expect(await answer(coinDeposits.queryFMTransactions({ coin: 'BTC' }))).toEqual([]);
  // 1000 - 500 + 400 - 0.02 = 899.98: the fee is taken from what is paid out.
  expect((await balance()).free).toBe('899.98');
  // The last 100 cost as much as the 400 before, so the fee depends on the positions and is no
  // flat share of the amount.
  expect(redemptionFee(await inFund(), '100').toString()).toBe('0.02');
  // The last 5 can be taken out, although that is less than the least amount.
  await operate('Redeem', '95');
  expect(await operate('Redeem', '5')).toEqual({ state: 'done' });
});

it('refuses everything around midnight in UTC, and takes no more than its quota', async () => {
  // This is 23:50, ten minutes before midnight.
  await waitUntil(23 * HOUR + 50 * 60_000);
  for (const type of Object.values(FMTradType)) {
    expect(await operate(type, '10')).toMatchObject({ state: 'refused', failure: { code: FUND_REFUSALS.closed } });
  }
  await waitUntil(HOUR);
  expect(await operate('Invest', '1', 'SOL')).toMatchObject({ failure: { code: FUND_REFUSALS.tooMuch } });
});

it('an operation whose answer was lost happens once, and one that fails moves nothing', async () => {
  const path = servicePath('FMHost') + DEPOSIT_PATHS.invest;
  // The sandbox loses the answer to one request only. A balance of 900 shows that the investment
  // was made once; twice would leave 800.
  await command(sandbox, 'faults', { method: 'POST', path, kind: 'lose', times: 1 });
  expect(await operate('Invest', '100')).toEqual({ state: 'done' });
  expect((await balance()).free).toBe('900');
  await command(sandbox, 'fund', { account: user.email, operations: 'failing' });
  // Unlike the refusals above, this one carries no `failure`, which `toEqual` would report.
  expect(await operate('Invest', '100')).toEqual({ state: 'refused' });
  expect((await balance()).free).toBe('900');
});
