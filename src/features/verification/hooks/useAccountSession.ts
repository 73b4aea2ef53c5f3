import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { AccountManager } from '@/core/account/AccountManager';
import { isEmail } from '@/core/account/accountChecks';
import { type AccountData, useAccountData } from '@/core/account/useAccount';
import { getHostConfig } from '@/core/host/HostConfig';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { requestCaptcha, requestReCaptcha } from '@/core/native/NativeUtils';
import { MainRouterName } from '@/core/navigation/routes';
import type { AccountSessionParams, VerifyDataRequest } from '@/lib/account/AccountSession';
import { isClosedByUser } from '@/lib/account/StepSession';
import type { StepData } from '@/lib/account/steps';
import type { ThirdAccount } from '@/lib/account/thirdAccount';
import { loadTradeCryptography } from '@/lib/common/crypto';
import { MINUTE } from '@/lib/common/durations';
import { ErrorGenerate, isOutcomeUnknown, type RequestFailure } from '@/lib/common/failure';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { screens } from '../lazyScreens';
import type { SetPasswordParams, TwoStepVerifyParams } from '../routes';
import { VerifyStatusType } from '../stages';
import { type SessionPage, showOver, transactionPage } from './sessionPages';
import { usePageLeft } from './usePageLeft';

interface Attempt {
  stage: VerifyStatusType;
}

interface FailureContext {
  /** The user has left the page, so an error beside one of its fields would reach nobody. */
  isAway: boolean;
  /** The user had confirmed the change, and no answer came: it may have been made all the same. */
  isUnknown: boolean;
}

interface Session {
  cancel: () => void;
  /**
   * Whether the confirmed change was sent to the service. Absent if the session can't tell: the user's answer then
   * counts as sent.
   */
  isSent?: boolean;
}

interface Options<Result> {
  /** Makes the session and starts it. */
  begin: (params: AccountSessionParams<Result, ThirdAccount>) => Session;
  /** What the session's codes confirm, in the service's words. */
  action: string;
  /** Name of the account as the user typed it. Without it, the service's masked names say where codes were sent. */
  account?: string;
  /** Gets the stage that the session has reached, for the reports. */
  attempt?: Attempt;
  /** The user's password. Without it, the user is asked for a new one. */
  password?: string;
  isSignUp?: boolean;
  /**
   * Lets the user end the session at any time by leaving the page. For a sign-in, which changes nothing on the
   * exchange.
   */
  endsWhenLeft?: boolean;
  /**
   * Page for a question that neither the page for codes nor those of transactions can ask. After a refusal it opens
   * again in the same place.
   */
  pageFor?: (request: VerifyDataRequest, cancel: () => void) => SessionPage | undefined;
  onNewPassword?: (referralCode: string) => void;
  /**
   * Called with the result. The session counts as running until this has ended, and the user may be on any page by
   * then.
   */
  onSuccess: (result: Result) => Promise<void> | void;
  onError: (error: RequestFailure, context: FailureContext) => void;
  /** Called if the user left before anything was changed. */
  onCancel?: () => void;
}

/**
 * How long after a step more codes are sent for it (ms). The service forgets a session after ten minutes without an
 * answer, and a code needs time to come and be typed.
 */
const LATEST_SEND = 8 * MINUTE;

/** Addresses to which the codes of a step go. The service needn't name those of a signed-in user. */
function addressesOf(account = '', { maskAccounts = [] }: StepData, [ownEmail, ownPhone]: AccountData) {
  const masked = (type: string) =>
    maskAccounts.find(({ account_type }) => account_type.startsWith(type))?.account_value;
  return {
    email: isEmail(account) ? account : masked('email') || ownEmail,
    phone: account && !isEmail(account) ? account : masked('phone') || ownPhone,
  };
}

/** Answers the service's captchas, and notes the stage for the reports. */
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

/** Opens the session's pages above the page that runs it, one at a time. */
function useSessionPages() {
  const navigation = useNavigation();
  const { key: opener } = useRoute();
  const shown = useRef<string | undefined>(undefined);
  const onTop = () => {
    const state = navigation.getState();
    return state?.routes[state.index]?.key;
  };
  /** Whether the user has left the session's page or, before there was one, the page that runs the session. */
  const isLeft = () => !navigation.getState()?.routes.some(({ key }) => key === (shown.current ?? opener));
  return {
    isLeft,
    isAway: () => onTop() !== opener,
    begin: () => {
      shown.current = undefined;
    },
    open: (page: SessionPage) => {
      ProgressHud.dismiss();
      navigation.dispatch(showOver(opener, page));
      shown.current = onTop();
    },
    /** Closes the session's page, and answers whether the user is on the page that runs the session. */
    close: (): boolean => {
      ProgressHud.dismiss();
      if (shown.current && !isLeft()) navigation.dispatch(showOver(opener));
      shown.current = undefined;
      return onTop() === opener;
    },
  };
}

/**
 * Runs an account session for a page, one at a time. It opens the pages on which the user answers, and closes them once
 * it has ended. A user who leaves a question ends the session. While an answer is on its way, leaving ends nothing: the
 * change may have been made by then, so its result is told wherever the user is.
 */
export function useAccountSession() {
  const lang = useLocale();
  const $st = useStr();
  const accountData = useAccountData();
  const pages = useSessionPages();
  const [isRunning, setRunning] = useState(false);
  const running = useRef<{ leave: () => void } | undefined>(undefined);
  usePageLeft(() => running.current?.leave());
  // While the user types, this loads the code that proves passwords, shows captchas and signs the first trade.
  useEffect(() => {
    for (const { preload } of Object.values(screens)) preload();
    Promise.all([import('@/lib/account/passwordProof'), import('../parts/askPuzzle')]).catch(() => {});
    loadTradeCryptography().catch(() => {});
  }, []);

  function run<Result>(options: Options<Result>): void {
    if (running.current) return;
    pages.begin();
    begin(options);
  }

  function begin<Result>(options: Options<Result>): void {
    const { attempt, account, password } = options;
    let newPassword: string | undefined;
    let isAsking = false;
    let hasConfirmed = false;
    let session: Session | undefined;
    const end = () => {
      running.current = undefined;
      setRunning(false);
      ProgressHud.dismiss();
    };
    const cancel = () => {
      if (running.current !== own) return;
      session?.cancel();
      end();
      options.onCancel?.();
    };
    const leave = () => {
      if (isAsking || options.endsWhenLeft) cancel();
    };
    /**
     * Ends the session after the user has closed a captcha, and closes its page. If the captcha came before new codes,
     * that page would wait for them for ever.
     */
    const giveUp = () => {
      cancel();
      pages.close();
    };
    const fail = (error: unknown) => {
      const failure = ErrorGenerate.formatterError(error);
      if (isClosedByUser(failure)) {
        giveUp();
        return;
      }
      end();
      const isAway = !pages.close();
      const isSent = session?.isSent ?? hasConfirmed;
      options.onError(failure, { isAway, isUnknown: isSent && isOutcomeUnknown(failure) });
    };
    /**
     * Ends the session if the user has left, so that nobody can answer another question. Nothing is changed then, and a
     * user who had confirmed the change is told so.
     */
    const isUnattended = (refusal?: RequestFailure): boolean => {
      if (!pages.isLeft()) return false;
      cancel();
      if (refusal) options.onError(refusal, { isAway: pages.isAway(), isUnknown: false });
      else if (hasConfirmed) toast($st('verification_left'));
      return true;
    };
    const ask = (page: SessionPage) => {
      pages.open(page);
      isAsking = true;
    };
    const answered =
      <A extends unknown[]>(answer: (...given: A) => void) =>
      (...given: A) => {
        isAsking = false;
        hasConfirmed = true;
        answer(...given);
      };

    const askForCodes = (asked: VerifyDataRequest) => {
      const request = { ...asked, callback: answered(asked.callback) };
      const { verifyTypes, codeIds, verify_failed, optional, paramData, callback } = request;
      if (isUnattended(verify_failed)) return;
      const inPlace = verify_failed !== undefined;
      const addresses = addressesOf(account, paramData, accountData);
      const ownPage = options.pageFor?.(request, leave) ?? transactionPage(request, leave, addresses);
      if (ownPage) {
        ask({ ...ownPage, inPlace });
        return;
      }
      const askedAt = Date.now();
      const beginAnew = () => {
        if (running.current !== own || Date.now() - askedAt < LATEST_SEND) return false;
        session?.cancel();
        begin(options);
        return true;
      };
      if (attempt && account) attempt.stage = isEmail(account) ? VerifyStatusType.email : VerifyStatusType.phone;
      const params: TwoStepVerifyParams = {
        action: options.action,
        verifyTypes,
        optionalFlag: optional,
        codeIds,
        tokenData: paramData.verification_code_token_data,
        beginAnew,
        verify_failed,
        account,
        ...addresses,
        verify: callback,
        cancel: leave,
      };
      ask({ name: MainRouterName.TwoStepVerify, params, inPlace });
    };

    const askForPassword = (answer: (password: string) => void) => {
      const known = password ?? newPassword;
      // A new password is needed again if the code that came with it was refused. The user isn't asked twice.
      if (known !== undefined) {
        answer(known);
        return;
      }
      if (isUnattended()) return;
      const params: SetPasswordParams = {
        isSignUp: options.isSignUp,
        cancel: leave,
        commitPassword: answered((text: string, referralCode: string) => {
          newPassword = text;
          options.onNewPassword?.(referralCode);
          answer(text);
        }),
      };
      ask({ name: MainRouterName.SetPassword, params });
    };

    const own = { leave };
    running.current = own;
    setRunning(true);
    session = options.begin({
      qvAccount: AccountManager.shared.qvAccount,
      lang,
      host: getHostConfig().accountHost,
      ...challenges(attempt),
      requestVerifyData: askForCodes,
      requestPassword: askForPassword,
      onCancel: giveUp,
      onError: fail,
      onSuccess: async (result) => {
        // From here on the change is made, so leaving the page no longer ends the session.
        running.current = { leave: () => {} };
        try {
          await options.onSuccess(result);
          end();
        } catch (error) {
          fail(error);
        }
      },
    });
  }

  return { isRunning, run, closePages: pages.close };
}
