import { from, map, Observable, type ObservableInput, throwError } from 'rxjs';
import { ErrorGenerate, type RequestFailure } from '../common/failure';
import type { QVAccount } from './QVAccount';
import { StepSession, type VerifyDataQuestion } from './StepSession';
import type { StepAnswer, StepData } from './steps';
import { type CodeIds, type VerifyCodeAction, VerifyType } from './verifyVocabulary';

/** Asks the app for codes and the like: it shows a page and calls `callback` once, or cancels the session. */
export interface VerifyDataRequest {
  action: VerifyCodeAction;
  /** Of the transaction that the codes are for, where there is one. */
  txn_id?: string;
  verifyTypes: string[];
  /** All that the service has told with the steps so far. */
  paramData: StepData;
  codeIds: CodeIds;
  /** The service's word on the last answer. */
  verify_failed?: RequestFailure;
  /** The types are alternatives of which the user answers one. */
  optional?: boolean;
  callback: (answer: StepAnswer) => void;
}

export interface AccountSessionParams<Result = unknown, Account extends QVAccount = QVAccount> {
  qvAccount: Account;
  lang: string;
  /** Of the account service, for sign-in and sign-up. */
  host?: string;
  onSuccess: (result: Result) => void;
  onError: (error: RequestFailure) => void;
  /** The user closed a challenge. */
  onCancel: () => void;
  requestVerifyData: (request: VerifyDataRequest) => void;
  requestPassword?: (callback: (password: string) => void) => void;
  requestGtCaptcha?: (request: { captchaId: string; riskType: string; lang: string }) => Observable<unknown>;
  requestCaptcha?: (captchaData: string) => Observable<unknown>;
  requestReCaptcha?: (request: ReCaptchaRequest) => Observable<StepAnswer>;
  requestHCaptcha?: (request: { siteKey: string; lang: string }) => Observable<StepAnswer>;
  /** Has a passkey sign what the service wants signed. */
  requestPasskey?: (params: unknown, txnId: string) => Observable<unknown>;
  /** Of the device's key, which only signs once its owner was recognised. */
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

/** The service wants something proved for which the app has no means. */
export const NO_MEANS = 'NO_MEANS';

const failed = (message: string): Observable<never> => throwError(() => ErrorGenerate.generateError(-1, message));

export const notConfigured = (name: keyof AccountSessionParams): Observable<never> =>
  throwError(() => ErrorGenerate.generateError(NO_MEANS, `AccountSession ${name} not config`));

/** Joins one operation of the account client to the screens that answer its steps. It is used once. */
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

  /** Adds what the service wants with every answer. */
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
        // A password that is there at once comes from a field that was filled before.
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

  /** Runs the operation of this session and reports its end. */
  protected run(operation: ObservableInput<Result>): this {
    const { onSuccess, onError } = this.params;
    this.subscription = from(operation).subscribe({
      next: onSuccess,
      error: (error) => onError(ErrorGenerate.formatterError(error)),
    });
    return this;
  }

  /** What the user made of a captcha. */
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
