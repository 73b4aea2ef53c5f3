import { catchError, Observable, of, switchMap, take } from 'rxjs';
import { ErrorGenerate, type RequestFailure } from '../common/failure';
import type { WireWithdrawal } from '../trade/wireWallet';
import { AccountService, type MfaParams } from './AccountService';
import { AccountSession, type AccountSessionParams } from './AccountSession';
import type { DeviceInfo, MaskedAccount, StepAnswer, StepData, VerifyItem } from './steps';
import { VerifyCodeAction, VerifyCodeKey, VerifyType } from './verifyVocabulary';

/** The codes that a transaction can ask for, in the order in which a page does. */
const CODES = [
  { kind: 'sms', type: VerifyType.sms_code, account: 'phone_number' },
  { kind: 'email', type: VerifyType.email_code, account: 'email' },
  { kind: 'google', type: VerifyType.verify_otp, account: undefined },
] as const;

const itemOf = ({ verify_items }: MfaParams, kind: string): VerifyItem | undefined =>
  verify_items.flatMap(({ items }) => items).find(({ verify_type }) => verify_type === kind);

/** The given codes, each with the id of the message that brought it. */
function codesIn({ otp_code, ...answer }: StepAnswer): StepAnswer {
  const sent = (['sms_code', 'voice_code', 'email_code'] as const).filter((code) => answer[code]);
  const fields = sent.flatMap((code) => [code, VerifyCodeKey[code]]);
  return {
    ...(otp_code ? { google_code: otp_code } : {}),
    ...Object.fromEntries(fields.map((field) => [field, answer[field]])),
  };
}

/**
 * Moves money out of the account. The service names what the user has to prove for this one request: a captcha, a link,
 * codes, their face. When all is proved the money is sent, once.
 */
export abstract class BaseWithdrawSession<Result = unknown> extends AccountSession<Result> {
  /** From now on the money may be gone, whatever comes back. */
  isSent = false;

  /** `act` sends the money; it names the transaction that confirms it. */
  protected startSession(request: object, deviceInfo: DeviceInfo, act: (txnId: string) => Observable<Result>): this {
    const { biometricKeyMd5, enablePasskey } = this.params;
    const opening = AccountService.generateMfaParams({
      usage: this.action,
      biz_params: request,
      biometric_key: biometricKeyMd5,
      device_info: deviceInfo,
      ext: enablePasskey ? '' : 'other',
    });
    return this.run(
      opening.pipe(
        switchMap((mfa) => {
          const told = { verify_items: mfa.verify_items, biz_params: request, device_info: deviceInfo };
          return this.verifyCaptcha(mfa).pipe(
            switchMap(() => this.verifyByApp(mfa, VerifyType.hyperlink, told)),
            switchMap(() => this.verifySecurityAccount(mfa)),
            switchMap(() => this.verifyByApp(mfa, VerifyType.kyc_face, told)),
            switchMap(() => {
              this.isSent = true;
              return act(mfa.txn_id);
            }),
          );
        }),
      ),
    );
  }

  private verifyCaptcha(mfa: MfaParams): Observable<unknown> {
    if (!itemOf(mfa, 'captcha')) return of({});
    const transaction = { txn_id: mfa.txn_id, usage: this.action };
    return AccountService.getCaptchaData(transaction).pipe(
      switchMap(({ captcha_data, request_id }) =>
        this.solveCaptcha(captcha_data).pipe(
          take(1),
          switchMap((solved) => AccountService.verifyCaptcha({ ...transaction, request_id, captcha_data: solved })),
        ),
      ),
    );
  }

  /** The codes that are asked for, as often as it takes: whoever has had enough leaves. */
  private verifySecurityAccount(mfa: MfaParams, refusal?: RequestFailure): Observable<unknown> {
    const asked = CODES.filter(({ kind }) => itemOf(mfa, kind));
    if (asked.length === 0) return of({});
    const maskAccounts = asked.flatMap(({ kind, account }): MaskedAccount[] =>
      account ? [{ account_type: account, account_value: itemOf(mfa, kind)?.target_mask ?? '' }] : [],
    );
    const types = asked.map(({ type }) => type);
    return this.askFor(mfa, types, { maskAccounts }, refusal).pipe(
      switchMap((answer) =>
        AccountService.verifyVerifyCode({ txn_id: mfa.txn_id, usage: this.action, ...codesIn(answer) }).pipe(
          catchError((failure) => this.verifySecurityAccount(mfa, ErrorGenerate.formatterError(failure))),
        ),
      ),
    );
  }

  /** What the app sees to by itself: it answers once the service has the proof. */
  private verifyByApp(mfa: MfaParams, type: 'hyperlink' | 'kyc_face', told: StepData): Observable<unknown> {
    return itemOf(mfa, type) ? this.askFor(mfa, [type], told) : of({});
  }

  private askFor(
    { txn_id }: MfaParams,
    verifyTypes: string[],
    paramData: StepData,
    verify_failed?: RequestFailure,
  ): Observable<StepAnswer> {
    return new Observable<StepAnswer>((subscriber) => {
      this.params.requestVerifyData({
        action: this.action,
        txn_id,
        verifyTypes,
        paramData,
        codeIds: {},
        verify_failed,
        callback: (answer) => subscriber.next(answer),
      });
    }).pipe(take(1));
  }
}

/** Sends coins to an address. */
export class WithdrawSession extends BaseWithdrawSession<{ id: string }> {
  constructor(params: AccountSessionParams<{ id: string }>) {
    super(params, VerifyCodeAction.withdraw);
  }

  start(request: WireWithdrawal, deviceInfo: DeviceInfo): this {
    return this.startSession(request, deviceInfo, (txn_id) => AccountService.withdraw({ ...request, txn_id }));
  }
}
