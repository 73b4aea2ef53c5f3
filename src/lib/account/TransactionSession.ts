import { catchError, Observable, type ObservableInput, of, switchMap, take } from 'rxjs';
import { ErrorGenerate, type RequestFailure } from '../common/failure';
import { onlyDuring } from '../common/onlyDuring';
import { signInNumber } from '../common/signIn';
import { ACCESS_REFUSED } from '../common/wireRefusals';
import { AccountService, type MfaParams } from './AccountService';
import { AccountSession, notConfigured } from './AccountSession';
import { sentCodesIn } from './StepSession';
import type { MaskedAccount, StepAnswer, StepData, VerifyItem } from './steps';
import { BiometricType, VerifyCodeKey, VerifyType } from './verifyVocabulary';
import type { VerifyItemKind } from './wireTransactions';

/** Codes that a transaction can ask for, in the order of the page. */
const CODES = [
  { kind: 'sms', type: VerifyType.sms_code, account: 'phone_number' },
  { kind: 'email', type: VerifyType.email_code, account: 'email' },
  { kind: 'google', type: VerifyType.verify_otp, account: undefined },
] as const;

/** Ways in which a device recognizes its owner. If several are possible, the first counts. */
const BIOMETRICS = [BiometricType.FaceId, BiometricType.TouchId, BiometricType.Passcode] as const;

/** Wanted proofs. A service that names none wants none: it refuses the action itself if one is missing. */
const itemsOf = ({ verify_items = [] }: MfaParams): VerifyItem[] => verify_items.flatMap(({ items }) => items);

const itemOf = (mfa: MfaParams, kind: VerifyItemKind): VerifyItem | undefined =>
  itemsOf(mfa).find(({ verify_type }) => verify_type === kind);

/** Codes in the user's answer, each with the id of the message that brought it. */
function codesIn({ otp_code, ...answer }: StepAnswer): StepAnswer {
  const fields = sentCodesIn(answer).flatMap((code) => [code, VerifyCodeKey[code]]);
  return {
    ...(otp_code ? { google_code: otp_code } : {}),
    ...Object.fromEntries(fields.map((field) => [field, answer[field]])),
  };
}

export type ProofStep = (mfa: MfaParams) => Observable<unknown>;

/** Carries out a confirmed action. The id of the transaction proves the confirmation. */
export type ConfirmedAction<Result> = (mfa: MfaParams) => ObservableInput<Result>;

/**
 * Confirms one action. The service names the proofs that it wants from the user, and they are given one after another;
 * one that isn't wanted is skipped. When all are given the action is carried out, once, and only for the user who
 * started it.
 */
export abstract class TransactionSession<Result = unknown> extends AccountSession<Result> {
  /** Whether the action was sent: from then on it may be carried out, whatever the answer is. */
  isSent = false;

  protected confirm(opening: Observable<MfaParams>, proofs: readonly ProofStep[], act: ConfirmedAction<Result>): this {
    const theirs = onlyDuring<unknown>(signInNumber());
    const proveAll = (mfa: MfaParams) =>
      proofs.reduce<Observable<unknown>>(
        (before, prove) =>
          before.pipe(
            theirs,
            switchMap(() => prove(mfa)),
          ),
        of({}),
      );
    return this.run(
      opening.pipe(
        switchMap((mfa) =>
          proveAll(mfa).pipe(
            theirs,
            switchMap(() => {
              this.isSent = true;
              return act(mfa);
            }),
          ),
        ),
      ),
    );
  }

  /** Finds a wanted proof by its kind, ignoring case: the services write some kinds in several ways. */
  findVerifyItemIgnoreCase(mfa: MfaParams, kind: VerifyItemKind): VerifyItem | undefined {
    return itemsOf(mfa).find(({ verify_type }) => verify_type.toLowerCase() === kind.toLowerCase());
  }

  readonly verifyCaptcha = (mfa: MfaParams): Observable<unknown> => {
    if (!itemOf(mfa, 'captcha')) return of({});
    const transaction = this.transaction(mfa);
    return AccountService.getCaptchaData(transaction).pipe(
      switchMap(({ captcha_data, request_id }) =>
        this.solveCaptcha(captcha_data).pipe(
          take(1),
          switchMap((solved) => AccountService.verifyCaptcha({ ...transaction, request_id, captcha_data: solved })),
        ),
      ),
    );
  };

  /** Asks for the wanted codes until they are right, or the user leaves the page. */
  readonly verifySecurityAccount = (mfa: MfaParams, verify_failed?: RequestFailure): Observable<unknown> => {
    const asked = CODES.filter(({ kind }) => itemOf(mfa, kind));
    if (asked.length === 0) return of({});
    const maskAccounts = asked.flatMap(({ kind, account }): MaskedAccount[] =>
      account ? [{ account_type: account, account_value: itemOf(mfa, kind)?.target_mask ?? '' }] : [],
    );
    const types = asked.map(({ type }) => type);
    return this.askFor(mfa, types, { maskAccounts }, verify_failed).pipe(
      switchMap((answer) =>
        AccountService.verifyVerifyCode({ ...this.transaction(mfa), ...codesIn(answer) }).pipe(
          catchError((failure) => {
            const refusal = ErrorGenerate.formatterError(failure);
            // `ACCESS_REFUSED` means that the sign-in has ended: other codes wouldn't help.
            if (refusal.code === ACCESS_REFUSED) throw refusal;
            return this.verifySecurityAccount(mfa, refusal);
          }),
        ),
      ),
    );
  };

  /** Asks for the user's passkey, or without one for the device's recognition of its owner. */
  readonly verifyPasskeyOrBiometrics = (mfa: MfaParams): Observable<unknown> => {
    if (!this.findVerifyItemIgnoreCase(mfa, 'passkey')) return this.verifyBiometric(mfa);
    const { requestPasskey } = this.params;
    if (!requestPasskey) return notConfigured('requestPasskey');
    const transaction = this.transaction(mfa);
    return AccountService.fetchPasskeyParams(transaction).pipe(
      switchMap(({ params, request_id }) =>
        requestPasskey(params, mfa.txn_id).pipe(
          take(1),
          switchMap((signed) => AccountService.verifyPasskey({ ...transaction, request_id, params: signed })),
        ),
      ),
    );
  };

  readonly verifyBiometric = (mfa: MfaParams): Observable<unknown> => {
    const kind = this.biometricOf(mfa);
    if (!kind) return of({});
    const nonce = this.findVerifyItemIgnoreCase(mfa, kind)?.nonce ?? '';
    return this.askFor(mfa, [VerifyType[`verify_${kind}`]], { nonce, type: kind.toLowerCase() }).pipe(
      switchMap(({ biometric_type, biometric_signature: signature }) =>
        AccountService.verifyBiometric({
          ...this.transaction(mfa),
          type: String(biometric_type).toLowerCase(),
          signature,
        }),
      ),
    );
  };

  protected biometricOf(mfa: MfaParams): BiometricType | undefined {
    return BIOMETRICS.find((kind) => this.findVerifyItemIgnoreCase(mfa, kind));
  }

  /** Asks for a proof that the app gets by itself. The app answers once the service has the proof. */
  protected verifyByApp(mfa: MfaParams, type: 'hyperlink' | 'kyc_face', told: StepData): Observable<unknown> {
    return itemOf(mfa, type) ? this.askFor(mfa, [type], { verify_items: mfa.verify_items, ...told }) : of({});
  }

  private transaction({ txn_id }: MfaParams) {
    return { txn_id, usage: this.action };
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
