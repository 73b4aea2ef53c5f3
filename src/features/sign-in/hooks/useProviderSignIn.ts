/*
 * Runs a sign-in through Apple or Google from the tap to the next page. The returned function
 * covers the page, waits for the provider's answer and gives its ID token to `accountVerify`,
 * which tells whether the identity belongs to an account. If so, `signIn` takes over with the
 * service's token; if not, the page for a new account opens with that token. Errors of the
 * provider and of the service go separate ways, through `showProviderError` and `showRefusal`. One
 * `SignAttempt` runs through all steps, so every reported time counts from the same start.
 */
import { parseErrorTips } from '@/core/account/accountErrors';
import { ThirdType } from '@/core/account/accountInfo';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { wayOnOf } from '@/core/navigation/wayOn';
import { GOOGLE_CLIENT_IDS } from '@/core/settings';
import { ErrorGenerate } from '@/lib/common/failure';
import { isRecord } from '@/lib/common/isRecord';
import { signInWithApple } from '@/platform/appleSignIn';
import { signInWithGoogle } from '@/platform/googleSignIn';
import type { ProviderAnswer } from '@/platform/providerSignIn';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { accountVerify } from '../api';
import { tellOfChangedEmail } from '../appleEmail';
import { report } from '../report';
import { SignAttempt } from '../signAttempt';
import { coverPage } from './identitySession';

const EMAIL_CHANGED = -101317;
const ACCOUNT_EXISTS = -101304;
const TOO_MANY_REQUESTS = 403;

/**
 * Prefixes of the event names: an Apple sign-up, for instance, reports
 * `account_register_apple_auth_submit`.
 */
const EVENTS = { signIn: 'account_login', signUp: 'account_register' } as const;

interface Options {
  from: 'signIn' | 'signUp';
  /** Signs in a user whose identity belongs to an account. `token` is the service's own token for the identity. */
  signIn: (token: string, attempt: SignAttempt) => void;
  /** Called if the identity's email address already has an account with a password. */
  onAccountExists: (message: string) => void;
}

/** Asks Apple or Google who the user is, and signs them in or offers a new account. */
export function useProviderSignIn({ from, signIn, onAccountExists }: Options) {
  const { lastScreen: app_enter_from = 'unknown', ...params } = useRouteParams<'SignIn'>();
  const $st = useStr();
  const events = EVENTS[from];

  const askApple = async (attempt: SignAttempt): Promise<ProviderAnswer> => {
    report(`${events}_apple_auth_submit`);
    const answer = await signInWithApple();
    if (answer.kind === 'identity') {
      report(`${events}_apple_auth_success`, { app_enter_from, seconds: attempt.t_spent });
    }
    return answer;
  };
  const askGoogle = async (attempt: SignAttempt): Promise<ProviderAnswer> => {
    report(`${events}_google_submit`, { app_enter_from });
    const answer = await signInWithGoogle(GOOGLE_CLIENT_IDS);
    // Only a sign-in reports this success, so the event name is written out instead of being built
    // from `events`.
    if (from === 'signIn' && answer.kind === 'identity') {
      report('account_login_google_submit_success', { t_spent: attempt.t_spent });
    }
    return answer;
  };

  /** Tells the user that Apple's or Google's window has ended in an error. */
  const showProviderError = (error: unknown, provider: ThirdType, { t_spent }: SignAttempt) => {
    // Anything can be thrown here, so the code is read only from a record and is otherwise
    // undefined.
    const error_code = isRecord(error) ? error.code : undefined;
    const { message: error_msg } = ErrorGenerate.formatterError(error);
    if (provider === ThirdType.apple) {
      report(`${events}_apple_auth_failed`, { t_spent, error_code, error_msg });
      toast($st('apple_sign_in_error'));
    } else {
      report(`${events}_google_submit_failed`, { t_spent, error_code, error_msg });
      toast(`${error_code}: ${$st(from === 'signIn' ? 'google_sign_in_error' : 'google_sign_up_error')}`);
    }
  };

  /** Tells the user why the service doesn't accept the identity. */
  const showRefusal = (error: unknown, provider: ThirdType) => {
    const { code } = ErrorGenerate.formatterError(error);
    if (code === EMAIL_CHANGED) tellOfChangedEmail();
    else if (code === ACCOUNT_EXISTS) {
      onAccountExists($st(provider === ThirdType.apple ? 'apple_account_exists' : 'google_account_exists'));
    } else toast(code === TOO_MANY_REQUESTS ? $st('account_too_many_requests') : parseErrorTips($st, error));
  };

  return async (type: ThirdType): Promise<void> => {
    // The same start goes to the attempt and, for a new account, on to the next page as a
    // parameter.
    const start = Date.now();
    const attempt = new SignAttempt(type, start);
    coverPage();
    // Both functions are async, so whatever they throw arrives in this `catch`. It shows the error
    // and leaves `answer` undefined.
    const answer = await (type === ThirdType.apple ? askApple : askGoogle)(attempt).catch((error) => {
      showProviderError(error, type, attempt);
    });
    // Covers two cases: undefined after an error that has already been shown, and an answer
    // without an identity. Neither may reach `accountVerify`, which needs the ID token.
    if (answer?.kind !== 'identity') {
      ProgressHud.dismiss();
      if (answer?.kind === 'refused') toast('apple auth fail');
      return;
    }
    try {
      const { has_bound, biz_token: token, email } = await accountVerify(answer.idToken, type);
      if (has_bound) {
        // Returns before the `dismiss` at the end, so the progress display is left to what
        // `signIn` starts.
        signIn(token, attempt);
        return;
      }
      // With `||`, an empty address from the provider also gives way to the one from the service.
      const mail = answer.email || email;
      navigate(MainRouterName.CreateNewAccountWithGmail, { mail, token, start, from, type, ...wayOnOf(params) });
    } catch (error) {
      showRefusal(error, type);
    }
    ProgressHud.dismiss();
  };
}
