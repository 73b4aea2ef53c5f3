/*
 * Connects the app's packages to a running sandbox and observes what they send to it. useSandbox
 * makes an account, points the hosts at the sandbox and installs a dependency whose tokens come
 * from a real account client. The other helpers work on the sandbox's own list of received
 * requests or on its clock, so a test has to call useSandbox before it runs app code through them.
 */
import { defer, firstValueFrom, map, of } from 'rxjs';
import { QVAccount } from '@/lib/account/QVAccount';
import type { RunTimeHost, TradeDependency } from '@/lib/common/dependency';
import { RUN_TIME_HOSTS } from '@/lib/common/dependency';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { measureServerTime } from '@/lib/common/serverTime';
import { installTestDependency, settled } from '@/lib/common/testing';
import { HOST_PATHS, servicePath } from '@/lib/common/wireHosts';
import { TEST_TRADING_KEY } from '@/lib/common/wireTestKeys';
import type { Sandbox } from '../sandbox/server';
import { command, send } from '../sandbox/testClient';

export interface SandboxUser {
  email: string;
  userId: string;
  accessToken: string;
}

/** Makes the packages talk to a running sandbox as a new signed-in user. */
export async function useSandbox(
  sandbox: Sandbox,
  balances: Record<string, string> = {},
  overrides: Partial<TradeDependency> = {},
): Promise<SandboxUser> {
  const email = `user${Math.random().toString(36).slice(2)}@zorvik.test`;
  const account = await command(sandbox, 'accounts', { email, password: 'Sandbox2024', balances });
  const user: SandboxUser = { email, ...account };
  // Only the first match is replaced, so http becomes ws and https becomes wss.
  const socketUrl = sandbox.url.replace('http', 'ws');
  const hosts = Object.entries(RUN_TIME_HOSTS).map(([name, key]) => [
    name,
    (name.toLowerCase().includes('websocket') ? socketUrl : sandbox.url) + servicePath(key),
  ]);
  for (const name of ['futureApiHost', 'balanceApiHost', 'FMHost'] as const) {
    hosts.push([`${name}V2`, `${sandbox.url}${HOST_PATHS[name][0]}/v2`]);
  }
  const commonParam = { client_id: 'test_android_v2', device_id: 'test', app_ver: '1.0.0', os: 'android' };
  const client = new QVAccount(commonParam.client_id, 'test', sandbox.url + servicePath('accountServiceHost'));
  // Token expiry is counted in seconds, hence the division: 30 days for the refresh token and two
  // hours for the access token.
  const now = Date.now() / 1000;
  client.updateToken({ use: 'refresh', token: account.refreshToken, expireAt: now + 30 * 86_400 });
  client.updateToken({ use: 'access', token: account.accessToken, expireAt: now + 7200 });
  installTestDependency({
    getUserId: () => of(user.userId),
    getAccessToken: (force) =>
      defer(() => client.getAccessToken(force)).pipe(
        map(({ token }) => {
          // The user object that the test holds is updated on each fetch, so its accessToken stays
          // usable for direct calls after a renewal.
          user.accessToken = token;
          return token;
        }),
      ),
    getTradingToken: () => acquireKeyResolver().tradingTokenManager.requestTradingBotToken(),
    getRSAPublicKey: () => of(TEST_TRADING_KEY),
    // The outer object is new on each call, but commonParam is one shared object: a test that
    // changes a field of it changes it for later requests too.
    getRunTimeHost: () => ({ ...Object.fromEntries(hosts), commonParam }) as unknown as RunTimeHost,
    ...overrides,
  });
  return user;
}

const receivedBy = async (sandbox: Sandbox): Promise<{ path: string }[]> =>
  JSON.parse(await send(sandbox, '/sandbox/requests', { method: 'GET' }));

/** Waits until a call has arrived at the sandbox, which need not have answered it yet. */
export async function reached(sandbox: Sandbox, path: string): Promise<void> {
  // There is no limit on the tries. If the call never arrives, the test runner's timeout ends the
  // wait.
  while (!(await receivedBy(sandbox)).some((call) => call.path === path)) await settled();
}

/** Counts the calls that reach the sandbox while something runs, by the last word of their paths. */
export async function callsDuring(sandbox: Sandbox, run: () => Promise<unknown>): Promise<Record<string, number>> {
  // The list keeps earlier requests, so its length beforehand marks where the new ones start.
  const { length } = await receivedBy(sandbox);
  await run();
  const times: Record<string, number> = {};
  for (const { path } of (await receivedBy(sandbox)).slice(length)) {
    // The filter drops the empty piece after a closing slash: /apis/sapi/v1/order/ counts as
    // order.
    const name = path.split('/').filter(Boolean).at(-1) ?? '';
    times[name] = (times[name] ?? 0) + 1;
  }
  return times;
}

/** Lets a day pass for a user who stays signed in and then comes back to the app. */
export async function passDay(sandbox: Sandbox): Promise<void> {
  await command(sandbox, 'clock', { advanceMs: 86_400_000 });
  // The time is measured again after the jump, or the app would go on with a clock that is a day
  // behind.
  await firstValueFrom(measureServerTime());
}
