import { AccountManager } from '@/core/account/AccountManager';
import { useAccountInfo } from '@/core/account/useAccount';
import { type LiveData, useFresh } from '@/core/useLive';
import type { OtpState } from '@/lib/account/verifyVocabulary';

/** The authenticator's state, read whenever the page comes to the front: it can change on the web. */
export function useFreshOtpState(): LiveData<OtpState> {
  const { otpState } = useAccountInfo();
  return useFresh('otp', otpState, () => AccountManager.shared.readOtpState());
}
