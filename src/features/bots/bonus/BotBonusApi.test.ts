/*
 * Checks the requests that `BotBonusApi` builds, by reading what it passes to a mocked `Network`.
 */
import { Network } from '@/lib/common/Network';
import { BotBonusApi } from './BotBonusApi';

jest.mock('@/lib/common/dependency', () => ({ hosts: () => ({ tradingBotApiHost: 'BOT' }) }));
jest.mock('@/lib/common/Network', () => ({ Network: { get: jest.fn(), post: jest.fn() } }));

it('keeps an id from a link in its place of the path', () => {
  BotBonusApi.bonusTaskClaim('7/../../orders?x=');
  // Slashes, "?" and "=" are escaped while dots stay, so "7/../../orders?x=" remains a single
  // segment between `task` and `collect`.
  const [call] = jest.mocked(Network.post).mock.calls[0] ?? [];
  expect(call?.url).toBe('BOT/bonus/task/7%2F..%2F..%2Forders%3Fx%3D/collect/');
});

it('asks nobody who they are to show a task', () => {
  BotBonusApi.bonusTaskDetail('7');
  expect(jest.mocked(Network.get).mock.calls[0]?.[0]).toMatchObject({
    url: 'BOT/bonus/task/detail/7/',
    authType: 'None',
  });
});
