import { useNavigation, useRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { AccountManager } from '@/core/account/AccountManager';
import { isEmail } from '@/core/account/accountChecks';
import { getHostConfig } from '@/core/host/HostConfig';
import { useLocale } from '@/core/i18n/useTranslators';
import { requestCaptcha, requestReCaptcha } from '@/core/native/NativeUtils';
import { MainRouterName } from '@/core/navigation/routes';
import type { AccountSessionParams, VerifyDataRequest } from '@/lib/account/AccountSession';
import type { StepData } from '@/lib/account/steps';
import type { ThirdAccount } from '@/lib/account/thirdAccount';
import { ErrorGenerate, type RequestFailure } from '@/lib/common/failure';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import type { SetPasswordParams, TwoStepVerifyParams } from '../routes';
import { VerifyStatusType } from '../stages';
import { type SessionPage, showOver } from './sessionPages';
import { usePageLeft } from './usePageLeft';

interface Attempt {
  stage: VerifyStatusType;
}

interface Options<Result> {
  /** Makes the session and starts it. */
  begin: (params: AccountSessionParams<Result, ThirdAccount>) => { cancel: () => void };
  /** What its codes are for, in the service's words. */
  action: string;
  /** As the user typed it; without it the service's masked names say where codes went. */
  account?: string;
  /** Is told how far the session has come. */
  attempt?: Attempt;
  /** The password that the user has. Without it the user is asked for a new one. */
  password?: string;
  isSignUp?: boolean;
  /** The page for a question that the one for codes can't ask. It is opened anew in its place for another try. */
  pageFor?: (request: VerifyDataRequest, cancel: () => void) => SessionPage | undefined;
  onNewPassword?: (referralCode: string) => void;
  /** May go on working: until it has ended the session counts as running. */
  onSuccess: (result: Result) => Promise<void> | void;
  onError: (error: RequestFailure) => void;
  /** The user left one of the session's pages. */
  onCancel?: () => void;
}

function addressesOf(account = '', { maskAccounts = [] }: StepData) {
  const masked = (type: string) =>
    maskAccounts.find(({ account_type }) => account_type.startsWith(type))?.account_value ?? '';
  return {
    email: isEmail(account) ? account : masked('email'),
    phone: account && !isEmail(account) ? account : masked('phone'),
  };
}

/** Answers captchas, and notes for the reports how far the attempt has come. */
const challenges = (attempt: Attempt | undefined) => ({
  requestCaptcha: (data: string) => {
    if (attempt) attempt.stage = VerifyStatusType.gtest;
    return requestCaptcha(data);
  },
  requestReCaptcha: (request: { keyType: string; siteKey: string; action: string }) => {
    const { recaptchaScore, recaptchaCheckbox } = VerifyStatusType;
    if (attempt) attempt.stage = request.keyType === 'score' ? recaptchaScore : recaptchaCheckbox;
    return requestReCaptcha(request);
  },
});

/**
 * Runs the page's account session, one at a time: opens the pages on which the user answers it, closes them when it has
 * ended, and cancels it once when the user leaves one of them or the page itself.
 */
export function useAccountSession() {
  const navigation = useNavigation();
  const { key } = useRoute();
  const lang = useLocale();
  const [isRunning, setRunning] = useState(false);
  const running = useRef<{ cancel: () => void } | undefined>(undefined);
  usePageLeft(() => running.current?.cancel());

  const show = (page?: SessionPage) => {
    ProgressHud.dismiss();
    const isStillThere = navigation.getState()?.routes.some((route) => route.key === key);
    if (isStillThere) navigation.dispatch(showOver(key, page));
  };

  function run<Result>(options: Options<Result>): void {
    if (running.current) return;
    const { attempt, account, password } = options;
    let newPassword: string | undefined;
    const end = () => {
      running.current = undefined;
      setRunning(false);
      ProgressHud.dismiss();
    };
    const cancel = () => {
      if (running.current !== own) return;
      session.cancel();
      end();
      options.onCancel?.();
    };
    const fail = (error: unknown) => {
      end();
      show();
      options.onError(ErrorGenerate.formatterError(error));
    };

    const askForCodes = (request: VerifyDataRequest) => {
      const { verifyTypes, codeIds, verify_failed, optional, paramData, callback } = request;
      const inPlace = verify_failed !== undefined;
      const ownPage = options.pageFor?.(request, cancel);
      if (ownPage) {
        show({ ...ownPage, inPlace });
        return;
      }
      if (attempt && account) attempt.stage = isEmail(account) ? VerifyStatusType.email : VerifyStatusType.phone;
      const params: TwoStepVerifyParams = {
        action: options.action,
        verifyTypes,
        optionalFlag: optional,
        codeIds,
        tokenData: paramData.verification_code_token_data,
        verify_failed,
        ...addressesOf(account, paramData),
        verify: callback,
        cancel,
      };
      show({ name: MainRouterName.TwoStepVerify, params, inPlace });
    };

    const askForPassword = (answer: (password: string) => void) => {
      const known = password ?? newPassword;
      // A new password is asked for again when the code that came with it was refused.
      if (known !== undefined) {
        answer(known);
        return;
      }
      const params: SetPasswordParams = {
        isSignUp: options.isSignUp,
        cancel,
        commitPassword: (text, referralCode) => {
          newPassword = text;
          options.onNewPassword?.(referralCode);
          answer(text);
        },
      };
      show({ name: MainRouterName.SetPassword, params });
    };

    const own = { cancel };
    running.current = own;
    setRunning(true);
    const session = options.begin({
      qvAccount: AccountManager.shared.qvAccount,
      lang,
      host: getHostConfig().accountHost,
      ...challenges(attempt),
      requestVerifyData: askForCodes,
      requestPassword: askForPassword,
      onCancel: cancel,
      onError: fail,
      onSuccess: async (result) => {
        // From here on nothing can be taken back: leaving the page no longer ends it.
        running.current = { cancel: () => {} };
        try {
          await options.onSuccess(result);
          end();
        } catch (error) {
          fail(error);
        }
      },
    });
  }

  /** Closes the session's pages: for one whose success stays on the page that ran it. */
  const closePages = () => show();

  return { isRunning, run, closePages };
}
