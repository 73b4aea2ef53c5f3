import { useRef, useState } from 'react';
import { AccountManager } from '@/core/account/AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_REFRESH_OTP } from '@/core/account/accountActions';
import { parseErrorTips } from '@/core/account/accountErrors';
import { signedInUserId } from '@/core/account/signedInUser';
import { useAccountData, useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import { useAccountSession } from '@/features/verification';
import { BindOtpSession } from '@/lib/account/sessions';
import { OtpState, VerifyCodeAction, VerifyType } from '@/lib/account/verifyVocabulary';
import type { RequestFailure } from '@/lib/common/failure';
import { toast, toastBottom } from '@/ui/overlays/toast';

const WRONG_CODE = -29203;

/**
 * Adds an authenticator: first the user enters codes, then they get the key that the service has made. `boundKey` is
 * that key, once the authenticator is added or, after a lost answer, may have been.
 */
export function useBindAuthenticator() {
  const $st = useStr();
  const [, , account] = useAccountData();
  const { userId = '' } = useAccountInfo();
  const { isRunning, run, closePages } = useAccountSession();
  const [boundKey, setBoundKey] = useState<string>();
  const key = useRef('');

  const tellFailure = (error: RequestFailure) =>
    toast(error.code === WRONG_CODE ? $st('verification_code_error') : parseErrorTips($st, error));

  // Shown at the bottom, since the key stands in the middle of the page.
  const tellSuccess = () => toastBottom($st('google_authenticator_bind_success'));

  /** Asks after a lost answer whether the authenticator is on. */
  const findOutcome = (error: RequestFailure) => {
    // The page asks for the state, too. With the key set already, it shows the key as soon as one of the two answers
    // comes.
    setBoundKey(key.current);
    AccountManager.shared.readOtpState().subscribe({
      next: ({ type }) => {
        if (type === OtpState.BOUND) {
          tellSuccess();
          return;
        }
        setBoundKey(undefined);
        tellFailure(error);
      },
      error: () => tellFailure(error),
    });
  };

  const start = () => {
    key.current = '';
    run({
      account,
      password: '',
      action: VerifyCodeAction.bind_otp,
      begin: (params) => new BindOtpSession(params).start(account),
      pageFor: ({ verifyTypes, paramData, verify_failed, callback }, cancel) => {
        if (!verifyTypes.includes(VerifyType.verify_otp)) return undefined;
        key.current = paramData.key ?? '';
        const params: RouteParams['BindOtpPage'] = { bindKey: key.current, verify_failed, verify: callback, cancel };
        return { name: MainRouterName.BindOtpPage, params };
      },
      onSuccess: () => {
        if (signedInUserId() !== userId) return;
        tellSuccess();
        // Key and state change together. Otherwise the page would say for a moment that there was an authenticator all
        // along.
        setBoundKey(key.current);
        dispatchAccount(TYPE_ACCOUNT_REFRESH_OTP, { otpState: OtpState.BOUND });
        closePages();
      },
      onError: (error, { isUnknown }) => (isUnknown && key.current ? findOutcome(error) : tellFailure(error)),
    });
  };

  return { isRunning, start, boundKey };
}
