/*
 * Creates accounts by email address or phone number, and finishes sign-ups that come with an Apple
 * or Google identity. Both ways hand their callbacks to `run` of the account session and meet
 * again in `complete`, which stores the result through `completeSignUp`. Failures are first
 * reported by `reportFailure` and then shown by `showError`. The `SignAttempt` of a run supplies
 * the stage and the time for its reports.
 */
import { useEffect } from 'react';
import { parseErrorTips } from '@/core/account/accountErrors';
import { USAPhoneConfig } from '@/core/account/accountInfo';
import { useIpLimits } from '@/core/config/configFiles';
import { useIPLocale } from '@/core/config/ipLocale';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { wayOnOf } from '@/core/navigation/wayOn';
import { keepReferralCode } from '@/core/referral/localReferralCode';
import { suspectedPlace } from '@/features/identity';
import { useAccountSession, VerifyStatusType } from '@/features/verification';
import { AccountType, type SignInResult } from '@/lib/account/accountVocabulary';
import { SignUpSession } from '@/lib/account/sessions';
import { VerifyCodeAction } from '@/lib/account/verifyVocabulary';
import type { RequestFailure } from '@/lib/common/failure';
import { toast } from '@/ui/overlays/toast';
import { completeSignUp } from '../completeSignIn';
import { screens } from '../lazyScreens';
import { isSigningIn, leaveSignIn, showWelcome } from '../leaveSignIn';
import { report } from '../report';
import { SignAttempt } from '../signAttempt';
import { coverPage, identitySession } from './identitySession';

const ACCOUNT_EXISTS: readonly unknown[] = [-2003, -24004];
/** Failures that mean: the service accepts no sign-up with this email address or phone number. */
const NAME_REFUSED: readonly unknown[] = [-3300, -3301];

/**
 * The stage decides the event. A failure at `start` counts as a failed submit and carries no time;
 * a later one counts as a final failure, with the time, the stage and, if there is one, the
 * provider in the event name.
 */
function reportFailure({ provider, stage, t_spent }: SignAttempt, { code, message }: RequestFailure): void {
  const cause = { error_msg: message, error_code: code };
  if (stage === VerifyStatusType.start) report('account_register_submit_failed', cause);
  else {
    const event = provider
      ? (`account_register_final_failed_by_${provider}` as const)
      : 'account_register_final_failed';
    report(event, { t_spent, ...cause, type: stage });
  }
}

const phoneFields = { country_code: USAPhoneConfig.codeAlpha3, phone_area_code: `+${USAPhoneConfig.phoneAreaCode}` };

/** Values for reports if the exchange isn't offered where the user's IP address belongs. */
function useIpReport(): { ip_limited?: string; ip_limited_state?: string } {
  const address = useIPLocale();
  // `suspectedPlace` gives undefined if nothing speaks against the address; then the report gets
  // no extra fields at all.
  const isSuspect = suspectedPlace(address, useIpLimits()) !== undefined;
  return isSuspect ? { ip_limited: address?.ip, ip_limited_state: address?.region_code } : {};
}

interface Options {
  onRefused: (message: string) => void;
  onAccountExists: (account: string) => void;
}

/** Creates an account with a verification code and a new password, and signs the user in. */
export function useSignUp({ onRefused, onAccountExists }: Options) {
  const { lastScreen = 'unknown', ...params } = useRouteParams<'SignUp'>();
  const wayOn = wayOnOf(params);
  const $st = useStr();
  const { isRunning, run } = useAccountSession();
  const ipReport = useIpReport();
  useEffect(() => {
    // These two pages come later in the sign-up, so their code is loaded as soon as the hook is
    // mounted.
    for (const { preload } of [screens.SetPassword, screens.SignUpSuccess]) preload();
  }, []);

  // Without `account`, as in `byIdentity`, the code for an existing account can't lead to
  // `onAccountExists` and ends in a toast. With `isAway`, a refused name is also told by toast
  // instead of through `onRefused`.
  const showError = (error: RequestFailure, account?: string, isAway = false) => {
    if (account && ACCOUNT_EXISTS.includes(error.code)) onAccountExists(account);
    else if (!isAway && NAME_REFUSED.includes(error.code)) onRefused(parseErrorTips($st, error));
    else toast(parseErrorTips($st, error));
  };

  const complete = (result: SignInResult, attempt: SignAttempt, referralCode: string) => {
    // Only attempts with a provider cover the page here, before the wait for `completeSignUp`.
    if (attempt.provider) coverPage();
    report('account_register_final_success', { t_spent: attempt.t_spent });
    const successEvent = 'register_with_temp_token_success';
    return completeSignUp(result, attempt, { successEvent, referralCode, ...wayOn, translate: $st });
  };

  return {
    isRunning,
    byName(account: string, accountType: AccountType): void {
      const attempt = new SignAttempt();
      const isPhone = accountType === AccountType.phoneNumber;
      // For an email address the spread of `false` adds nothing, so the form holds just the
      // account and its type. A phone number also gets the country fields.
      const form = { account, account_type: accountType, ...(isPhone && phoneFields) };
      // Filled by `onNewPassword` and read by `onSuccess`; it stays empty if no password step has
      // come before.
      let referralCode = '';
      run<SignInResult>({
        attempt,
        account,
        action: VerifyCodeAction.register,
        isSignUp: true,
        begin: (params) => new SignUpSession(params).start(form),
        onNewPassword: (referral) => {
          referralCode = referral;
          keepReferralCode(referral);
          report('account_register_pwd_set');
          report('account_register_submit', { app_enter_from: lastScreen, ...ipReport, referral_code: referral });
        },
        onCancel: () => {
          const canceled = { type: attempt.stage, error_code: 'canceled', error_msg: 'canceled' };
          report('account_register_verify_failed', { t_spent: attempt.t_spent, ...canceled });
        },
        onError: (error, { isAway }) => {
          reportFailure(attempt, error);
          showError(error, account, isAway);
        },
        onSuccess: async (result) => {
          await complete(result, attempt, referralCode);
          // `leaveSignIn` with a tab closes all pages, even those of a user who has gone
          // elsewhere. So it runs only while a sign-in page is open; otherwise the welcome is
          // shown.
          if (wayOn.backRouterName && isSigningIn()) leaveSignIn(wayOn);
          else showWelcome();
        },
      });
    },
    /** Signs in a user whose identity has an account already. `token` is the service's own token for the identity. */
    byIdentity(token: string, attempt: SignAttempt): void {
      run<SignInResult>({
        ...identitySession(token),
        attempt,
        onError: (error) => {
          reportFailure(attempt, error);
          showError(error);
        },
        onSuccess: async (result) => {
          // An identity brings no referral code from a password step, hence the empty one.
          await complete(result, attempt, '');
          leaveSignIn(wayOn);
        },
      });
    },
  };
}
