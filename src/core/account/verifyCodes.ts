import { forkJoin, map, type Observable, switchMap } from 'rxjs';
import { AccountService } from '@/lib/account/AccountService';
import type { CodeTokenData } from '@/lib/account/steps';
import type { CodeIds, VerifyCodeType } from '@/lib/account/verifyVocabulary';
import { bearer } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { AppConstants } from '../constants/AppConstants';
import { requestReCaptcha } from '../native/NativeUtils';

const ID_FIELDS = { sms: 'sms_code_id', voice: 'voice_code_id', email: 'email_code_id' } as const;

interface Purpose {
  /** Token of the running session, for a user who isn't signed in yet. */
  session?: CodeTokenData;
  /** Id of the transaction that the codes confirm. */
  txnId?: string;
  /** The user has had a code for this transaction already. */
  isResend?: boolean;
}

/** Sends verification codes of one or more types to the user. */
export function sendVerifyCode(
  usage: string,
  types: readonly VerifyCodeType[],
  lang: string,
  { session, txnId: txn_id, isResend: is_resend = false }: Purpose = {},
): Observable<{ code: 0; data: CodeIds }> {
  const url = `${hosts().accountHost}/mfa/txn/v1/send_verify_code`;
  const headers = session && { Authorization: bearer(session.token) };
  const send = (type: VerifyCodeType) =>
    ObservableUtils.postV2<{ code_id: string }>(url, { type, usage, lang, is_resend, txn_id }, headers, !session).pipe(
      map(({ code_id }): CodeIds => ({ [ID_FIELDS[type]]: code_id })),
    );
  return forkJoin(types.map(send)).pipe(map((ids) => ({ code: 0, data: Object.assign({}, ...ids) })));
}

/** Reports to the service how likely it is that a person, not a program, began an action. Nothing waits for it. */
export function reportReCaptchaAssessment(action: string, extraAction: string): void {
  requestReCaptcha({ siteKey: AppConstants.getRecaptchaSiteKey(), action })
    .pipe(
      switchMap(({ captcha_token }) => AccountService.recaptchaAssessment({ captcha_token, ex_action: extraAction })),
    )
    .subscribe({ error: () => {} });
}
