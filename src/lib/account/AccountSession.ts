import { from, map, Observable, type ObservableInput, throwError } from 'rxjs';
import { ErrorGenerate, type RequestFailure } from '../common/failure';
import type { QVAccount } from './QVAccount';
import { StepSession, type VerifyDataQuestion } from './StepSession';
import type { StepAnswer, StepData } from './steps';
import { type CodeIds, type VerifyCodeAction, VerifyType } from './verifyVocabulary';

/** Request for codes and the like: the app shows a page and calls `callback` once, or cancels the session. */
export interface VerifyDataRequest {
  action: VerifyCodeAction;
  /** Id of the transaction that the codes confirm, if there is one. */
  txn_id?: string;
  verifyTypes: string[];
  /** All data that the service has sent with the steps so far. */
  paramData: StepData;
  codeIds: CodeIds;
  /** Reason for which the service refused the last answer. */
  verify_failed?: RequestFailure;
  /** True when the user answers only one of the types. */
  optional?: boolean;
  callback: (answer: StepAnswer) => void;
}

export interface AccountSessionParams<Result = unknown, Account extends QVAccount = QVAccount> {
  qvAccount: Account;
  lang: string;
  /** Host of the account service for sign-in and sign-up. */
  host?: string;
  onSuccess: (result: Result) => void;
  onError: (error: RequestFailure) => void;
  /** Called when the user closes a check, such as a captcha. */
  onCancel: () => void;
  requestVerifyData: (request: VerifyDataRequest) => void;
  requestPassword?: (callback: (password: string) => void) => void;
  requestGtCaptcha?: (request: { captchaId: string; riskType: string; lang: string }) => Observable<unknown>;
  requestCaptcha?: (captchaData: string) => Observable<unknown>;
  requestReCaptcha?: (request: ReCaptchaRequest) => Observable<StepAnswer>;
  requestHCaptcha?: (request: { siteKey: string; lang: string }) => Observable<StepAnswer>;
  /** Lets a passkey sign the data in `params`. */
  requestPasskey?: (params: unknown, txnId: string) => Observable<unknown>;
  /** MD5 hash of the device's key, which signs only after the device has recognized its owner. */
  biometricKeyMd5?: string;
  enablePasskey?: boolean;
  passkeySupport?: unknown;
}

export interface ReCaptchaRequest {
  keyType: string;
  siteKey: string;
  action: string;
  lang: string;
}

/** Code of a failure: the service wants a proof that the app can't give. */
export const NO_MEANS = 'NO_MEANS';

const failed = (message: string): Observable<never> => throwError(() => ErrorGenerate.generateError(-1, message));

export const notConfigured = (name: keyof AccountSessionParams): Observable<never> =>
  throwError(() => ErrorGenerate.generateError(NO_MEANS, `AccountSession ${name} not config`));

/**
 * Connects one operation of the account client with the screens that answer its steps. Each operation needs a new
 * session.
 */
export abstract class AccountSession<Result = unknown, Account extends QVAccount = QVAccount> extends StepSession {
  protected account = '';
  protected readonly laterChallengeWins = false;
  protected readonly collected = [
    ...([VerifyType.email_code, VerifyType.sms_code, VerifyType.verify_otp, VerifyType.verify_kyc] as const),
    ...([VerifyType.kyc_face, VerifyType.verify_reset_questions, VerifyType.verify_phone] as const),
    ...([VerifyType.choose_reset, VerifyType.verify_FaceId, VerifyType.verify_TouchId] as const),
    ...([VerifyType.verify_Passcode, VerifyType.verify_passkey, VerifyType.bind_passkey] as const),
  ];

  constructor(
    readonly params: AccountSessionParams<Result, Account>,
    readonly action: VerifyCodeAction,
  ) {
    super();
  }

  /** Adds data that the service wants with every answer. */
  handleVerifyData(answer: StepAnswer): StepAnswer {
    return answer;
  }

  verify(type: string, data: StepData): Observable<StepAnswer> {
    const { lang, requestReCaptcha, requestHCaptcha } = this.params;
    const siteKey = data.site_key ?? '';
    switch (type) {
      case VerifyType.verify_captcha:
        return this.solveCaptcha(data.captcha_data ?? '').pipe(
          map((captcha_response) => ({ captcha_response, biometric_key_md5: this.params.biometricKeyMd5 ?? '' })),
        );
      case VerifyType.verify_recaptcha: {
        const request = { keyType: data.key_type ?? '', siteKey, action: this.action, lang };
        return requestReCaptcha?.(request) ?? this.unsupported();
      }
      case VerifyType.verify_hcaptcha:
        this.userWasAsked();
        return requestHCaptcha?.({ siteKey, lang }) ?? this.unsupported();
      case VerifyType.verify_password:
      case VerifyType.password_secret:
        return this.getPassword().pipe(map((password) => ({ password })));
      default:
        return this.unsupported();
    }
  }

  getPassword(): Observable<string> {
    const { requestPassword } = this.params;
    if (!requestPassword) return failed('requestPassword is undefined');
    return new Observable((subscriber) => {
      let isAtOnce = true;
      requestPassword((password) => {
        // A password that comes at once was typed earlier: the user wasn't asked now.
        if (!isAtOnce) this.userWasAsked();
        subscriber.next(password);
        subscriber.complete();
      });
      isAtOnce = false;
    });
  }

  protected askUser({ types, step, codeIds, optional }: VerifyDataQuestion): Observable<StepAnswer> {
    return new Observable((subscriber) => {
      this.params.requestVerifyData({
        action: this.action,
        verifyTypes: types,
        paramData: this.verifyParamData,
        codeIds,
        verify_failed: step.verify_failed,
        optional,
        callback: (answer) => {
          subscriber.next(this.handleVerifyData(answer));
          subscriber.complete();
        },
      });
    });
  }

  protected onCancelledByUser(): void {
    this.params.onCancel();
  }

  /** Runs the operation of this session and reports its result or failure. */
  protected run(operation: ObservableInput<Result>): this {
    const { onSuccess, onError } = this.params;
    this.subscription = from(operation).subscribe({
      next: onSuccess,
      error: (error) => onError(ErrorGenerate.formatterError(error)),
    });
    return this;
  }

  /** Shows a captcha and answers the user's solution. */
  protected solveCaptcha(captchaData: string): Observable<unknown> {
    const { requestGtCaptcha, requestCaptcha, lang } = this.params;
    this.userWasAsked();
    if (!requestGtCaptcha) {
      return requestCaptcha?.(captchaData) ?? notConfigured('requestGtCaptcha');
    }
    const { gt, risk_type } = JSON.parse(captchaData);
    return requestGtCaptcha({ captchaId: gt, riskType: risk_type, lang });
  }
}
