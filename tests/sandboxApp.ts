import { firstValueFrom, of } from 'rxjs';
import type { RunTimeHost } from '@/lib/common/dependency';
import { RUN_TIME_HOSTS } from '@/lib/common/dependency';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { installTestDependency } from '@/lib/common/testing';
import { servicePath } from '@/lib/common/wireHosts';
import { TEST_TRADING_KEY } from '@/lib/common/wireTestKeys';
import type { Sandbox } from '../sandbox/server';
import { call, command } from '../sandbox/testClient';

export interface SandboxUser {
  email: string;
  userId: string;
  accessToken: string;
  refreshToken: string;
}

/** Makes the packages talk to a running sandbox as a new signed-in user. */
export async function useSandbox(sandbox: Sandbox, balances: Record<string, string> = {}): Promise<SandboxUser> {
  const email = `user${Math.random().toString(36).slice(2)}@zorvik.test`;
  const account = await command(sandbox, 'accounts', { email, password: 'Sandbox2024', balances });
  const user: SandboxUser = { email, ...account };
  const socketUrl = sandbox.url.replace('http', 'ws');
  const hosts = Object.entries(RUN_TIME_HOSTS).map(([name, key]) => [
    name,
    (name.toLowerCase().includes('websocket') ? socketUrl : sandbox.url) + servicePath(key),
  ]);
  const commonParam = { client_id: 'test_android_v2', device_id: 'test', app_ver: '1.0.0', os: 'android' };
  installTestDependency({
    getUserId: () => of(user.userId),
    getAccessToken: () => of(user.accessToken),
    getTradingToken: () => acquireKeyResolver().tradingTokenManager.requestTradingBotToken(),
    getRSAPublicKey: () => of(TEST_TRADING_KEY),
    getRunTimeHost: () => ({ ...Object.fromEntries(hosts), commonParam }) as unknown as RunTimeHost,
  });
  return user;
}

/** Lets a day pass for a user who stays signed in: no token lasts that long. */
export async function passDay(sandbox: Sandbox, user: SandboxUser): Promise<void> {
  await command(sandbox, 'clock', { advanceMs: 86_400_000 });
  const path = `${servicePath('accountServiceHost')}/account/refresh_access_token`;
  const { data } = await call(sandbox, path, { body: { refresh_token: user.refreshToken } });
  user.accessToken = data.data.token;
  await firstValueFrom(acquireKeyResolver().tradingTokenManager.updateToken());
}
