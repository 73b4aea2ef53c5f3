/*
 * Keeps the state of a form that takes one authenticator code and asks the account service to
 * unbind the authenticator. Typed text goes through change, which submits by itself as soon as
 * isVerifyCode accepts the text; submit checks it once more and starts unbind through
 * useOneAttempt. A success doesn't close the page directly: unbind dispatches the new OTP state,
 * and the effect that watches this state shows the toast and leaves.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_REFRESH_OTP } from '@/core/account/accountActions';
import { isVerifyCode } from '@/core/account/accountChecks';
import { parseErrorTips } from '@/core/account/accountErrors';
import { signedInUserId } from '@/core/account/signedInUser';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { popTo } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { OtpState } from '@/lib/account/verifyVocabulary';
import { ErrorGenerate } from '@/lib/common/failure';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';

const WRONG_CODE = -30203;

/** Removes the authenticator, for which the user enters one of its codes. */
export function useUnbindAuthenticator() {
  const $st = useStr();
  const navigation = useNavigation();
  const [code, setCode] = useState('');
  const [error, setError] = useState('');
  const [isBusy, run] = useOneAttempt();
  const isFocused = useIsFocused();
  const { otpState } = useAccountInfo();
  // An undefined state is an unknown one and doesn't count as removed. Without that check, the
  // page would close before the state has been read.
  const isGone = otpState !== undefined && otpState !== OtpState.BOUND;

  // Leaves the page once the authenticator is removed, also after a lost answer, or if a web page has removed it.
  useEffect(() => {
    // Nothing happens while another page is in front. As isFocused is a dependency, the effect
    // runs again when the focus returns.
    if (!isGone || !isFocused) return;
    toast($st('google_authenticator_unbind_button'));
    navigation.dispatch(popTo(MainRouterName.GoogleAuth));
  }, [isGone, isFocused, navigation, $st]);

  const unbind = async (text: string) => {
    // Noted before the request, so that the answer isn't written to another account if the user
    // has changed in the meantime.
    const user = signedInUserId();
    try {
      await firstValueFrom(AccountManager.shared.unbindOTP(text));
    } catch (failure) {
      // Only this code blames what the user has typed. Other failures get the general text
      // followed by their reason.
      const isWrong = ErrorGenerate.formatterError(failure).code === WRONG_CODE;
      const reason = parseErrorTips($st, failure);
      // If only the answer was lost, the authenticator may be removed all the same.
      AccountManager.shared.refreshOtpState();
      setError(isWrong ? $st('verification_code_error') : `${$st('google_authenticator_unbind_failed')} ${reason}`);
      return;
    }
    if (signedInUserId() === user) dispatchAccount(TYPE_ACCOUNT_REFRESH_OTP, { otpState: OtpState.NOT_BOUND });
  };
  const submit = (text = code) => {
    if (!isVerifyCode(text)) {
      setError($st('invalid_verification_code_toast'));
      return;
    }
    Keyboard.dismiss();
    run(() => unbind(text));
  };
  const change = (text: string) => {
    setCode(text);
    setError('');
    // The text is passed along because setCode takes effect with the next render: here, code still
    // holds the previous value.
    if (isVerifyCode(text)) submit(text);
  };
  return { code, error, isBusy, change, submit };
}
