import { type Observable, of } from 'rxjs';
import type { WireWithdrawal } from '../trade/wireWallet';
import { AccountService, type MfaParams } from './AccountService';
import { type AccountSessionParams, notConfigured } from './AccountSession';
import type { DeviceInfo } from './steps';
import { type ConfirmedAction, TransactionSession } from './TransactionSession';
import { VerifyCodeAction } from './verifyVocabulary';

/** Confirms an action that moves money out of the account. */
export abstract class BaseWithdrawSession<Result = unknown> extends TransactionSession<Result> {
  protected startSession(request: object, deviceInfo: DeviceInfo, act: ConfirmedAction<Result>): this {
    const { biometricKeyMd5, enablePasskey } = this.params;
    const opening = AccountService.generateMfaParams({
      usage: this.action,
      biz_params: request,
      biometric_key: biometricKeyMd5,
      device_info: deviceInfo,
      ext: enablePasskey ? '' : 'other',
    });
    const told = { biz_params: request, device_info: deviceInfo };
    const proofs = [
      this.needMeans,
      this.verifyCaptcha,
      (mfa: MfaParams) => this.verifyHyperlink(mfa, told),
      this.verifySecurityAccount,
      (mfa: MfaParams) => this.verifyFace(mfa, told),
      this.verifyPasskeyOrBiometrics,
    ];
    return this.confirm(opening, proofs, act);
  }

  verifyHyperlink(mfa: MfaParams, told = {}): Observable<unknown> {
    return this.verifyByApp(mfa, 'hyperlink', told);
  }

  verifyFace(mfa: MfaParams, told = {}): Observable<unknown> {
    return this.verifyByApp(mfa, 'kyc_face', told);
  }

  /**
   * Fails at once if the app lacks a key that the service wants. Keys are asked for last: the user would give all other
   * proofs for a request that can't be sent.
   */
  private readonly needMeans = (mfa: MfaParams): Observable<unknown> => {
    const { requestPasskey, biometricKeyMd5 } = this.params;
    if (this.findVerifyItemIgnoreCase(mfa, 'passkey')) return requestPasskey ? of({}) : notConfigured('requestPasskey');
    return this.biometricOf(mfa) && !biometricKeyMd5 ? notConfigured('biometricKeyMd5') : of({});
  };
}

/** Withdraws coins to an address. */
export class WithdrawSession extends BaseWithdrawSession<{ id: string }> {
  constructor(params: AccountSessionParams<{ id: string }>) {
    super(params, VerifyCodeAction.withdraw);
  }

  start(request: WireWithdrawal, deviceInfo: DeviceInfo): this {
    return this.startSession(request, deviceInfo, ({ txn_id }) => AccountService.withdraw({ ...request, txn_id }));
  }
}

/** Confirms a gift box. The caller then sends the box, with the id of the transaction in the result. */
export class SendRedPacketSession extends BaseWithdrawSession<MfaParams> {
  constructor(params: AccountSessionParams<MfaParams>) {
    super(params, VerifyCodeAction.gift_box_send);
  }

  start(request: object, deviceInfo: DeviceInfo): this {
    return this.startSession(request, deviceInfo, (mfa) => of(mfa));
  }
}
