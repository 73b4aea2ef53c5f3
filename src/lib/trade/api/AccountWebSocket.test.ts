/*
 * Lets a test socket refuse the account connection again and again, and follows which token each
 * attempt carries and how often a new one is forced.
 */
import { of } from 'rxjs';
import { installTestDependency } from '@/lib/common/testing';
import { TestSocket } from '@/lib/common/testSockets';
import { AccountWebSocket } from './AccountWebSocket';

it('renews its token when the service turns it away, and not again when that was not the reason', async () => {
  jest.useFakeTimers();
  TestSocket.install();
  let renewals = 0;
  installTestDependency({
    getAccessToken: (force) => {
      if (force) renewals += 1;
      return of(`token ${renewals}`);
    },
  });
  const socket = new AccountWebSocket();
  const tokens: (string | null)[] = [];
  // Notes the token before the connection ends. The ten seconds of fake time let the socket
  // connect again, so `latest` is a new attempt at the next call.
  const turnAway = async (word?: string) => {
    tokens.push(new URL(TestSocket.latest.url).searchParams.get('tk'));
    TestSocket.latest.accept();
    if (word) TestSocket.latest.push('error', word);
    TestSocket.latest.end(4001);
    await jest.advanceTimersByTimeAsync(10_000);
  };
  socket.open();
  for (let times = 0; times < 4; times++) await turnAway();
  expect(tokens).toEqual(['token 0', 'token 1', 'token 1', 'token 1']);

  // This connection delivers data and ends without a refusal, so no token is renewed. The refusal
  // after it counts as a first one again and renews.
  TestSocket.latest.accept();
  TestSocket.latest.push('balance', {});
  TestSocket.latest.end();
  await jest.advanceTimersByTimeAsync(10_000);
  expect(renewals).toBe(1);
  await turnAway();
  expect(renewals).toBe(2);

  socket.open();
  for (let times = 0; times < 4; times++) await turnAway('token expired');
  expect(tokens.slice(-4)).toEqual(['token 2', 'token 2', 'token 3', 'token 3']);
  socket.close();
  jest.useRealTimers();
});
