import { of } from 'rxjs';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { keepReferralCode } from '../referral/localReferralCode';
import { AppState } from '../store/AppState';
import { delayAutoBindReferralCode } from './referrals';

it('sends the code of a link once, though the account is refreshed as the link is followed', async () => {
  jest.useFakeTimers();
  jest.spyOn(AppState, 'getState').mockReturnValue({ accountInfo: { userId: 'ann' } } as never);
  const send = jest.spyOn(ObservableUtils, 'postV2').mockReturnValue(of({}));
  keepReferralCode('ZV1A2B');
  delayAutoBindReferralCode();
  await jest.advanceTimersByTimeAsync(3000);
  delayAutoBindReferralCode();
  await jest.advanceTimersByTimeAsync(20_000);
  expect(send.mock.calls.map(([, body]) => body)).toEqual([{ share_code: 'ZV1A2B' }]);
  jest.useRealTimers();
});
