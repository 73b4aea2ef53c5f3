import { parseErrorTips } from '@/core/account/accountErrors';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { wayOnOf } from '@/core/navigation/wayOn';
import { useAccountSession } from '@/features/verification';
import type { SignInResult } from '@/lib/account/accountVocabulary';
import { SignInSession } from '@/lib/account/sessions';
import { VerifyCodeAction } from '@/lib/account/verifyVocabulary';
import type { RequestFailure } from '@/lib/common/failure';
import { toast } from '@/ui/overlays/toast';
import { completeSignIn } from '../completeSignIn';
import { leaveSignIn } from '../leaveSignIn';
import { report } from '../report';
import { SignAttempt } from '../signAttempt';
import { coverPage, identitySession } from './identitySession';

type Fields = 'account' | 'password';

/** The field that is to blame for a refusal, by the code of the failure. */
const TO_BLAME: Partial<Record<number | string, Fields>> = {
  [-1203]: 'account',
  [-1204]: 'account',
  [-32003]: 'account',
  [-8209]: 'password',
  [-109907]: 'password',
  [-1009]: 'password',
};

interface Options {
  isSavedPrevious: boolean;
  /** Called with the field that is to blame for a refusal, and with the text to show there. */
  onRefused: (field: Fields, message: string) => void;
}

/** Signs a user in, by password or with an Apple or Google identity, and opens the page that they wanted. */
export function useSignIn({ isSavedPrevious, onRefused }: Options) {
  const { lastScreen = 'unknown', ...params } = useRouteParams<'SignIn'>();
  const wayOn = wayOnOf(params);
  const $st = useStr();
  const { isRunning, run } = useAccountSession();

  const onError = (error: RequestFailure) => {
    const message = parseErrorTips($st, error);
    const field = TO_BLAME[error.code];
    if (field) onRefused(field, message);
    else toast(message);
  };
  const ends = (attempt: SignAttempt, phoneAreaCode: string) => ({
    attempt,
    onError,
    onCancel: () => {
      const canceled = { type: attempt.stage, error_code: 'canceled', error_msg: 'canceled' };
      report('account_login_verify_failed', { t_spent: attempt.t_spent, ...canceled });
    },
    onSuccess: async (result: SignInResult) => {
      if (attempt.provider) coverPage();
      await completeSignIn(result, attempt, { isSavedPrevious, phoneAreaCode, ...wayOn });
      leaveSignIn(wayOn);
    },
  });

  return {
    isRunning,
    byPassword(account: string, password: string): void {
      report('account_login_submit', { app_enter_from: lastScreen });
      run<SignInResult>({
        ...ends(new SignAttempt(), account.startsWith('+1') ? '+1' : ''),
        account,
        password,
        endsWhenLeft: true,
        action: VerifyCodeAction.login,
        begin: (params) => new SignInSession(params).start(account),
      });
    },
    /** `token` is the service's own token for the identity. */
    byIdentity(token: string, attempt: SignAttempt): void {
      run<SignInResult>({
        ...identitySession(token),
        ...ends(attempt, ''),
      });
    },
  };
}
