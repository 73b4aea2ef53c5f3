/*
 * Checks when a kept referral code is sent, how often, and when the device forgets it.
 * `ObservableUtils.postV2` is replaced, so the tests choose each outcome and count the sendings.
 * The first two tests use fake timers, because `delayAutoBindReferralCode` works with delays; the
 * last one calls `zorvikInviteObservable` directly.
 */
import { firstValueFrom, of, throwError } from 'rxjs';
import { SHARE_CODE_PATHS } from '@/lib/account/wirePaths';
import { MINUTE } from '@/lib/common/durations';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { settled } from '@/lib/common/testing';
import { getReferralCode, keepReferralCode } from '../referral/localReferralCode';
import { AppState } from '../store/AppState';
import { delayAutoBindReferralCode, zorvikInviteObservable } from './referrals';

it('sends the code of a link once, though the account is refreshed as the link is followed', async () => {
  jest.useFakeTimers();
  jest.spyOn(AppState, 'getState').mockReturnValue({ accountInfo: { userId: 'ann' } } as never);
  const send = jest.spyOn(ObservableUtils, 'postV2').mockReturnValue(of({}));
  keepReferralCode('ZV1A2B');
  delayAutoBindReferralCode();
  await jest.advanceTimersByTimeAsync(3000);
  // The second call comes 3 seconds after the first, and the next 20 seconds leave time for both.
  // Just one sending may result.
  delayAutoBindReferralCode();
  await jest.advanceTimersByTimeAsync(20_000);
  expect(send.mock.calls.map(([, body]) => body)).toEqual([{ share_code: 'ZV1A2B' }]);
  jest.useRealTimers();
});

it('sends a code once a minute until the exchange has answered it', async () => {
  jest.useFakeTimers();
  jest.spyOn(AppState, 'getState').mockReturnValue({ accountInfo: { userId: 'ann' } } as never);
  // The method may still carry the spy of the test before. The reset clears its calls, which would
  // otherwise add to the counts below.
  const send = jest.spyOn(ObservableUtils, 'postV2').mockReset();
  // The order matters: no answer and 503 leave the code waiting, while -30008 is a real answer and
  // ends the sending.
  for (const code of [NO_ANSWER, 503, -30008]) {
    const failure = ErrorGenerate.generateError(code, '', { url: `https://rebates${SHARE_CODE_PATHS.bind}` });
    send.mockReturnValueOnce(throwError(() => failure));
  }
  keepReferralCode('ZV1A2B');
  delayAutoBindReferralCode();
  await jest.advanceTimersByTimeAsync(MINUTE);
  expect(send).toHaveBeenCalledTimes(1);
  await jest.advanceTimersByTimeAsync(10 * MINUTE);
  // Ten more minutes would have room for ten sendings, but only two follow: the third one in all
  // gets the refusal.
  expect(send).toHaveBeenCalledTimes(3);
  jest.useRealTimers();
});

// `undefined` as the code stands for a sending that succeeds.
it.each<[outcome: string, code: number | string | undefined, isKept: boolean]>([
  ['was taken', undefined, false],
  ['was refused', -30008, false],
  ['got no answer', NO_ANSWER, true],
  ['met a busy server', 429, true],
  ['came with an old token', 40101612, true],
])('a code that %s is kept or forgotten', async (_, code, isKept) => {
  const failure = ErrorGenerate.generateError(code ?? 0, '', { url: `https://rebates${SHARE_CODE_PATHS.bind}` });
  jest.spyOn(ObservableUtils, 'postV2').mockReturnValue(code === undefined ? of({}) : throwError(() => failure));
  keepReferralCode('ZV1A2B');
  // Another code goes first, whatever its outcome. The check at the start of the second round
  // shows that it left the kept code alone; only the code's own sending may remove it.
  for (const sent of ['ZV3C4D', 'ZV1A2B']) {
    expect(await firstValueFrom(getReferralCode())).toBe('ZV1A2B');
    await firstValueFrom(zorvikInviteObservable(sent)).catch(() => {});
    // Lets pending work finish, so that the next read sees the outcome.
    await settled();
  }
  expect(await firstValueFrom(getReferralCode())).toBe(isKept ? 'ZV1A2B' : null);
});
