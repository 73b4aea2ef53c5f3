/*
 * Tests where a user's day begins for a given `tz_offset`, first on `dayStart` alone and then
 * through a running sandbox. There, two withdrawals fall on either side of midnight in one zone,
 * and the balance figures have to follow the caller's zone while the used limit does not.
 */
import { DAY, HOUR, MINUTE } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { WALLET_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import { dayStart } from './days';
import { startSandbox } from './server';
import { bearer, call, command } from './testClient';

const [BALANCES, WALLET] = [servicePath('balanceApiHost'), servicePath('walletApiHost')];

/**
 * Months count from 0, so 10 is November. Hours are in UTC.
 */
const at = (day: number, hour: number, minute = 0) => Date.UTC(2026, 10, day, hour, minute);

test.each([
  ['in Los Angeles', -8, at(3, 7, 59), at(2, 8)],
  ['in Los Angeles', -8, at(3, 8), at(3, 8)],
  // Days are cut at full hours, so in zones of half an hour a day begins at 00:30.
  ['in India', 5.5, at(3, 18, 59), at(2, 19)],
  ['in India', 5.5, at(3, 19), at(3, 19)],
  ['in Newfoundland', -3.5, at(3, 4), at(3, 4)],
  ['of who names no zone', '', at(3, 23, 59), at(3, 0)],
])('the day %s (%s)', (_, hours, now, start) => {
  // The offset travels as text in seconds: -8 hours become "-28800". Half hours are cut downwards,
  // so -3.5 counts as -4 and the day begins at 04:00 UTC.
  const tz_offset = hours === '' ? '' : String(Number(hours) * 3600);
  expect(new Date(dayStart({ query: { tz_offset } }, now))).toEqual(new Date(start));
});

test('what left today counts from midnight where the user is, and for the limit from midnight in UTC', async () => {
  const sandbox = await startSandbox({ quiet: true });
  const owner = { email: 'ann@zorvik.test', password: 'Sandbox2024' };
  // An advance of 0 moves nothing and just tells the time.
  const { time } = await command(sandbox, 'clock', { advanceMs: 0 });
  const withdraw = (amount: string) =>
    command(sandbox, 'withdrawals', { account: owner.email, coin: 'USDT', chain: 'TRC20', address: 'T1', amount });
  // Half an hour before midnight in Los Angeles.
  await command(sandbox, 'clock', { advanceMs: 7.5 * HOUR - (time % DAY) + DAY });
  // It is now 07:30 UTC on the next day.
  const { accessToken } = await command(sandbox, 'accounts', { ...owner, balances: { USDT: '1000' } });
  await withdraw('100');
  await command(sandbox, 'clock', { advanceMs: 40 * MINUTE });
  // Leaves at 08:10 UTC, which is 00:10 at -8 hours and so a new day there.
  await withdraw('200');
  await command(sandbox, 'clock', { advanceMs: 10 * MINUTE });
  const read = async (path: string, hours: number) => {
    const sent = { method: 'GET', headers: bearer(accessToken) };
    return (await call(sandbox, `${path}?tz_offset=${hours * 3600}`, sent)).data;
  };
  const told = async (hours: number) => {
    const { today_deposit_withdraw, today_init_balances } = await read(`${BALANCES}/balance_stat/`, hours);
    const { used } = await read(WALLET + WALLET_SERVICE_PATHS.usedQuota, hours);
    return [today_init_balances.total_in_usd, today_deposit_withdraw.withdraw_in_usd, used].map(Number);
  };
  // At -8 hours the day began at 08:00 UTC, after the first 100 had left: it starts with 900 and
  // counts only the 200. At 0 and -7 both withdrawals are of today. The last figure stays 300, as
  // both fall on one UTC day.
  expect(await Promise.all([0, -8, -7].map(told))).toEqual([
    [1000, 300, 300],
    [900, 200, 300],
    [1000, 300, 300],
  ]);
  await sandbox.close();
});
