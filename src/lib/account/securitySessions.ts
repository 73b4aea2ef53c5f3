import { AccountService } from './AccountService';
import type { AccountSessionParams } from './AccountSession';
import { type ConfirmedAction, TransactionSession } from './TransactionSession';
import { VerifyCodeAction } from './verifyVocabulary';

/** Confirms a change of the account's security. The caller has opened the transaction. */
export abstract class BasePasskeySession<Result = unknown> extends TransactionSession<Result> {
  protected startSession(act: ConfirmedAction<Result>, txn_id: string, ext: string): this {
    const { biometricKeyMd5: biometric_key_md5 } = this.params;
    const opening = AccountService.generatePasskeyMfaParams({ usage: this.action, biometric_key_md5, ext, txn_id });
    const proofs = [this.verifyCaptcha, this.verifySecurityAccount, this.verifyPasskeyOrBiometrics];
    return this.confirm(opening, proofs, act);
  }
}

export class BindOtpSessionV3 extends BasePasskeySession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.bind_otp);
  }

  start(username: string, txnId: string, ext: string): this {
    const { qvAccount } = this.params;
    return this.startSession(
      ({ txn_id }) => qvAccount.bindOTPV3({ username, txn_id }, this.sessionHandler),
      txnId,
      ext,
    );
  }
}

/** Key of the device, in the form in which the service stores it. */
export interface BiometricKey {
  txn_id: string;
  ext: string;
  biometric_type: string;
  key_ver: string;
  data: string;
}

export class BindBiometricsAuthSession extends BasePasskeySession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.bind_biometric_keys);
  }

  start({ txn_id: txnId, ext, ...key }: BiometricKey): this {
    const { qvAccount, biometricKeyMd5: biometric_key_md5 } = this.params;
    return this.startSession(
      ({ txn_id }) => qvAccount.bindBiometricsAuth({ txn_id, ...key, biometric_key_md5 }, this.sessionHandler),
      txnId,
      ext,
    );
  }
}

export class BiometricsUnbindSession extends BasePasskeySession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.unbind_biometric_key);
  }

  start(bio_device_id: string, txnId: string, ext: string): this {
    return this.startSession(({ txn_id }) => AccountService.unbindBiometrics({ bio_device_id, txn_id }), txnId, ext);
  }
}

export class PasskeyBindSession extends BasePasskeySession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.passkey_registration);
  }

  start(txnId: string, ext: string): this {
    const { qvAccount } = this.params;
    return this.startSession(({ txn_id }) => qvAccount.bindPasskey({ txn_id }, this.sessionHandler), txnId, ext);
  }
}

export class PasskeyDeleteSession extends BasePasskeySession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.passkey_unbind);
  }

  start(credential_id: string, txnId: string, ext: string): this {
    const { qvAccount } = this.params;
    return this.startSession(
      ({ txn_id }) => qvAccount.removePasskey({ credential_id, txn_id }, this.sessionHandler),
      txnId,
      ext,
    );
  }
}
