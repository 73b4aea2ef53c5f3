import { firstValueFrom } from 'rxjs';
import { AccountService, type ThirdAccountData } from './AccountService';
import { AccountSession, type AccountSessionParams } from './AccountSession';
import type { SignInResult } from './accountVocabulary';
import { type AccountParams, QVAccount } from './QVAccount';
import type { StepHandler } from './steps';
import { type ThirdAccountType, VerifyCodeAction } from './verifyVocabulary';

/** Account client of the app, which can also sign in through Apple and Google. */
export class ThirdAccount extends QVAccount {
  loginByGoogle(params: AccountParams & { token: string }, handler: StepHandler): Promise<SignInResult> {
    return this.thirdAuth(params, handler);
  }
}

/** Signs in with an Apple or Google identity that belongs to an account already. */
export class ThirdAuthSession extends AccountSession<SignInResult, ThirdAccount> {
  constructor(params: AccountSessionParams<SignInResult, ThirdAccount>) {
    super(params, VerifyCodeAction.login);
  }

  start(token: string, host?: string): this {
    const { qvAccount, lang } = this.params;
    return this.run(qvAccount.loginByGoogle({ token, host, lang }, this.sessionHandler));
  }
}

export interface ThirdSignParams extends AccountSessionParams<SignInResult> {
  /** Asks for a referral code before an account is made. */
  requestReferral?: (request: ThirdSignQuestion) => void;
  /** Asks for the password of the existing account to which the identity will be added. */
  requestThirdBind?: (request: ThirdSignQuestion) => void;
}

export interface ThirdSignQuestion {
  thirdAccountData: ThirdAccountData;
  callback: (answer?: string) => void;
}

/**
 * Signs in with an Apple or Google identity. If no account has the identity yet, it is first added to one, or a new
 * account is created.
 */
export class ThirdSignSession extends AccountSession<SignInResult> {
  private boundPassword: string | undefined;

  constructor(private readonly thirdParams: ThirdSignParams) {
    super(
      {
        ...thirdParams,
        requestPassword: (callback) => {
          if (this.boundPassword === undefined) thirdParams.requestPassword?.(callback);
          else callback(this.boundPassword);
        },
      },
      VerifyCodeAction.third_login,
    );
  }

  start(identity: { token: string; type: ThirdAccountType }): this {
    return this.run(this.signIn(identity));
  }

  private async signIn(identity: { token: string; type: ThirdAccountType }): Promise<SignInResult> {
    const { qvAccount, lang, host, requestReferral, requestThirdBind } = this.thirdParams;
    const thirdAccountData = await firstValueFrom(AccountService.verifyThirdAccount(identity));
    const params = { token: thirdAccountData.biz_token, lang, host };
    if (thirdAccountData.has_bound) return qvAccount.thirdAuth(params, this.sessionHandler);
    if (thirdAccountData.user_exist) {
      if (requestThirdBind) this.boundPassword = await answerTo(requestThirdBind, thirdAccountData);
      return qvAccount.thirdBind(params, this.sessionHandler);
    }
    const referral = requestReferral && (await answerTo(requestReferral, thirdAccountData));
    return qvAccount.thirdRegister({ ...params, referral }, this.sessionHandler);
  }
}

const answerTo = (
  ask: (question: ThirdSignQuestion) => void,
  thirdAccountData: ThirdAccountData,
): Promise<string | undefined> => new Promise((resolve) => ask({ thirdAccountData, callback: resolve }));
