/*
 * Chooses between three views by the state of the authenticator: the install guide if there is
 * none, the bound view if there is one, and a success view if it was added during this visit.
 * useFreshOtpState decides when the content may be shown, while the choice itself rests on
 * otpState from the account info.
 */
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { AccountPage } from '@/features/verification';
import { OtpState } from '@/lib/account/verifyVocabulary';
import { Loaded } from '@/ui/loading/Loaded';
import { useAuthenticatorReset } from '../hooks/useAuthenticatorReset';
import { useBindAuthenticator } from '../hooks/useBindAuthenticator';
import { useClockCheck } from '../hooks/useClockCheck';
import { useFreshOtpState } from '../hooks/useFreshOtpState';
import { BindSuccess } from '../parts/BindSuccess';
import { BoundView } from '../parts/BoundView';
import { GAInstallPage } from '../parts/GAInstallPage';

function GABindPage() {
  const $st = useStr();
  const openReset = useAuthenticatorReset();
  return (
    <BoundView
      title={$st('ga_safe')}
      tip={$st('ga_bound_tips')}
      releaseText={$st('account_reset_ga_2fa')}
      onRelease={openReset}
    />
  );
}

/** Page that adds an authenticator, or tells that there is one. */
export default function GoogleAuthPage() {
  const $st = useStr();
  const { otpState } = useAccountInfo();
  const { isRunning, start, boundKey } = useBindAuthenticator();
  const isBound = otpState === OtpState.BOUND;
  // An undefined state counts as neither bound nor missing, so until it is known the title stays
  // neutral and the clock check gets false.
  const isMissing = otpState !== undefined && !isBound;
  const known = useFreshOtpState();
  useClockCheck(isMissing);
  // Both conditions are needed. An authenticator from earlier has no boundKey here, and a key
  // whose binding the account doesn't show yet isn't a success.
  if (boundKey !== undefined && isBound) {
    return (
      <AccountPage title={$st('google_authenticator')}>
        <BindSuccess optKey={boundKey} />
      </AccountPage>
    );
  }
  return (
    <AccountPage title={$st(isMissing ? 'ga_bind_install_guide_title' : 'google_authenticator')}>
      <Loaded of={known} height={320}>
        {() => (isBound ? <GABindPage /> : <GAInstallPage disableBtn={isRunning} onNext={start} />)}
      </Loaded>
    </AccountPage>
  );
}
