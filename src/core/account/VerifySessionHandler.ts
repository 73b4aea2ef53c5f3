import { map, Observable } from 'rxjs';
import { StepSession, type VerifyDataQuestion } from '@/lib/account/StepSession';
import type { CodeTokenData, StepAnswer, StepData } from '@/lib/account/steps';
import { type CodeIds, type VerifyCodeAction, VerifyType } from '@/lib/account/verifyVocabulary';
import type { RequestFailure } from '@/lib/common/failure';
import { requestCaptcha, requestReCaptcha } from '../native/NativeUtils';

/**
 * Opens the page that asks for codes. The page calls `callback` once. If the user leaves it, the session is canceled
 * instead.
 */
export type RequestVerifyData = (
  optional: boolean,
  verifyTypes: string[],
  tokenData: CodeTokenData | undefined,
  codeIds: CodeIds,
  verify_failed: RequestFailure | undefined,
  callback: (answer: StepAnswer) => void,
  key: string | undefined,
) => void;

/**
 * Answers the steps of account calls that run through the account manager: adding and removing an email address or
 * phone number, the phone check of an identity verification, and closing the account. A subclass starts the call, keeps
 * it as `subscription`, and asks for the password.
 */
export abstract class VerifySessionHandler extends StepSession {
  protected readonly laterChallengeWins = true;
  protected action: VerifyCodeAction | undefined;
  protected readonly collected = [
    ...([VerifyType.email_code, VerifyType.sms_code, VerifyType.verify_otp] as const),
    ...([VerifyType.verify_kyc, VerifyType.verify_reset_questions, VerifyType.verify_phone] as const),
  ];

  constructor(
    private readonly requestVerifyData: RequestVerifyData,
    private readonly onCancel?: () => void,
  ) {
    super();
  }

  abstract getPassword(): Observable<string>;

  verify(type: string, data: StepData): Observable<StepAnswer> {
    switch (type) {
      case VerifyType.verify_captcha:
        this.userWasAsked();
        return requestCaptcha(data.captcha_data ?? '').pipe(
          map((captcha_response) => ({ captcha_response, biometric_key_md5: '' })),
        );
      case VerifyType.verify_recaptcha:
        return requestReCaptcha({ siteKey: data.site_key ?? '', action: this.action ?? '' });
      case VerifyType.verify_password:
      case VerifyType.password_secret:
        return this.getPassword().pipe(map((password) => ({ password })));
      default:
        return this.unsupported();
    }
  }

  protected askUser({ optional, types, codeIds, step }: VerifyDataQuestion): Observable<StepAnswer> {
    const { verification_code_token_data: tokenData, key } = step.data;
    return new Observable((subscriber) => {
      const answer = (given: StepAnswer) => {
        subscriber.next(given);
        subscriber.complete();
      };
      this.requestVerifyData(optional, types, tokenData, codeIds, step.verify_failed, answer, key);
    });
  }

  protected onCancelledByUser(): void {
    this.onCancel?.();
  }
}
