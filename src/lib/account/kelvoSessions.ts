/*
 * Opens a confirmation session for a wallet action and runs the caller's act through it. The base
 * class builds the opening parameters from the request, the device and the session's action, then
 * hands them to the inherited confirm. The subclasses differ only in the action they pass to the
 * constructor.
 */
import { AccountService } from './AccountService';
import type { AccountSessionParams } from './AccountSession';
import type { DeviceInfo } from './steps';
import { type ConfirmedAction, TransactionSession } from './TransactionSession';
import { VerifyCodeAction } from './verifyVocabulary';

/** Confirms an action in the on-chain swap wallet. The device's key is the only proof. */
export abstract class BaseKelvoSession<Result = unknown> extends TransactionSession<Result> {
  protected startSession(request: object, deviceInfo: DeviceInfo, act: ConfirmedAction<Result>): this {
    // The usage comes from the subclass's action, so one request body opens a different
    // confirmation in each subclass.
    const opening = AccountService.generateMfaParams({
      usage: this.action,
      biz_params: request,
      biometric_key: this.params.biometricKeyMd5,
      device_info: deviceInfo,
    });
    return this.confirm(opening, [this.verifyBiometric], act);
  }

  /**
   * Public entry to the protected startSession; it returns the session itself, so calls can be
   * chained.
   */
  start(request: object, deviceInfo: DeviceInfo, act: ConfirmedAction<Result>): this {
    return this.startSession(request, deviceInfo, act);
  }
}

export class KelvoTransferSession<Result = unknown> extends BaseKelvoSession<Result> {
  constructor(params: AccountSessionParams<Result>) {
    super(params, VerifyCodeAction.kelvo_transfer);
  }
}

export class KelvoApproveSession<Result = unknown> extends BaseKelvoSession<Result> {
  constructor(params: AccountSessionParams<Result>) {
    super(params, VerifyCodeAction.kelvo_approve);
  }
}

export class KelvoSwapSession<Result = unknown> extends BaseKelvoSession<Result> {
  constructor(params: AccountSessionParams<Result>) {
    super(params, VerifyCodeAction.kelvo_swap);
  }
}
