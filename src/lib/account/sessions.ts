import { AccountSession, type AccountSessionParams } from './AccountSession';
import type { SignInResult } from './accountVocabulary';
import type { StepAnswer } from './steps';
import { type CodeKind, VerifyCodeAction } from './verifyVocabulary';

/** Kind of code for an account name. An email address has something before its "@". */
const codeKindOf = (account: string): CodeKind => (account.indexOf('@') > 0 ? 'email_code' : 'sms_code');
const codeKindFor = (accountType: string): CodeKind => (accountType === 'email' ? 'email_code' : 'sms_code');

export interface AccountForm {
  account: string;
  account_type: string;
  [field: string]: unknown;
}

export interface SignUpForm extends AccountForm {
  referral?: { sharecode: string };
  country_code?: string;
  phone_area_code?: string;
}

export class SignInSession extends AccountSession<SignInResult> {
  constructor(params: AccountSessionParams<SignInResult>) {
    super(params, VerifyCodeAction.login);
  }

  start(account: string, keepLogin = false): this {
    const { qvAccount, host, lang, biometricKeyMd5, enablePasskey, passkeySupport } = this.params;
    this.account = account;
    this.verifyCodeType = codeKindOf(account);
    const device = {
      biometric_key_md5: biometricKeyMd5,
      enable_passkey: enablePasskey,
      passkey_support: passkeySupport,
    };
    return this.run(
      qvAccount.login({ account, keep_login_state: keepLogin, host, lang, ...device }, this.sessionHandler),
    );
  }
}

export class SignUpSession extends AccountSession<SignInResult> {
  protected override isSignUp = true;

  constructor(params: AccountSessionParams<SignInResult>) {
    super(params, VerifyCodeAction.register);
  }

  start(form: SignUpForm): this {
    const { qvAccount, host, lang } = this.params;
    this.account = form.account;
    this.verifyCodeType = codeKindFor(form.account_type);
    return this.run(qvAccount.register({ lang, host, ...form }, this.sessionHandler));
  }
}

export class ResetPasswordSession extends AccountSession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.forgetPassword);
  }

  start(account: string): this {
    const { qvAccount, lang } = this.params;
    this.account = account;
    this.verifyCodeType = codeKindOf(account);
    return this.run(qvAccount.forgetPassword({ account, lang }, this.sessionHandler));
  }
}

export class ResetOtpSession extends AccountSession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.reset_otp);
  }

  start(account: string): this {
    const { qvAccount, lang } = this.params;
    this.account = account;
    this.verifyCodeType = codeKindOf(account);
    return this.run(qvAccount.resetOtpV2({ action: this.action, account, lang }, this.sessionHandler));
  }
}

export class ResetSecurityAccount extends AccountSession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.reset_security_account);
  }

  start(account: string): this {
    const { qvAccount, lang } = this.params;
    this.account = account;
    return this.run(qvAccount.resetSecurityAccount({ account, lang }, this.sessionHandler));
  }
}

export class BindOtpSession extends AccountSession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.bind_otp);
  }

  start(account: string): this {
    const { qvAccount, lang } = this.params;
    this.account = account;
    this.verifyCodeType = codeKindOf(account);
    return this.run(qvAccount.bindOTPV2({ account, lang }, this.sessionHandler));
  }

  override handleVerifyData(answer: StepAnswer): StepAnswer {
    return { ...answer, username: this.account };
  }
}

export class BindAccountSession extends AccountSession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.accountBind);
  }

  start(form: AccountForm): this {
    const { qvAccount, lang } = this.params;
    this.account = form.account;
    this.verifyCodeType = codeKindFor(form.account_type);
    return this.run(qvAccount.accountBind({ action: this.action, lang, ...form }, this.sessionHandler));
  }
}

export class AccountUnBindSession extends AccountSession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.account_unbind);
  }

  start(account: string, accountType: string): this {
    const { qvAccount, lang } = this.params;
    this.account = account;
    this.verifyCodeType = codeKindFor(accountType);
    const form = { action: this.action, account, account_type: accountType, lang };
    return this.run(qvAccount.unbindAccount(form, this.sessionHandler));
  }
}

export class AccountCloseSession extends AccountSession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.close_user);
  }

  start(account: string): this {
    const { qvAccount, lang } = this.params;
    this.account = account;
    return this.run(qvAccount.safeCloseAccount({ action: this.action, account, lang }, this.sessionHandler));
  }
}

export class VerifySession extends AccountSession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.kyc);
  }

  start(form: AccountForm): this {
    const { qvAccount, lang } = this.params;
    this.account = form.account;
    this.verifyCodeType = codeKindFor(form.account_type);
    return this.run(qvAccount.verifyAccount({ lang, ...form }, this.sessionHandler));
  }
}
