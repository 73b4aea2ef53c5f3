import type { Observable } from 'rxjs';
import type { CountryInfo } from '@/core/account/accountInfo';
import type { CodeTokenData, DeviceInfo, MaskedAccount, StepAnswer } from '@/lib/account/steps';
import type { CodeIds } from '@/lib/account/verifyVocabulary';
import type { RequestFailure } from '@/lib/common/failure';

export interface TwoStepVerifyParams {
  /** What the codes are for, in the service's words. */
  action: string;
  /** What the step asks for; with `optionalFlag`, of which the user answers one. */
  verifyTypes: readonly string[];
  optionalFlag?: boolean;
  /** As the user typed it. The two addresses are where codes go to, and can be masked. */
  account?: string;
  email?: string;
  phone?: string;
  /** Of the codes that the service has sent with the step. */
  codeIds?: CodeIds;
  tokenData?: CodeTokenData;
  /** Begins the session anew, which sends new codes, where a further one would come too late for it. False while it is young. */
  beginAnew?: () => boolean;
  /** The service's word on the last answer. */
  verify_failed?: RequestFailure;
  /** Takes the answer. The page then waits: whoever opened it asks again, shows the next page or closes this one. */
  verify: (answer: StepAnswer) => void;
  /** The user went back, or left without an answer. */
  cancel: () => void;
}

export interface SetPasswordParams {
  /** The page then waits, as the one for codes does. */
  commitPassword: (password: string, referralCode: string) => void;
  /** The user left without a password. */
  cancel: () => void;
  isSignUp?: boolean;
}

/** A page on which users prove one thing that a transaction asks for. */
export interface TransactionStepParams {
  txnId: string;
  /** What is confirmed, in the service's words. */
  action: string;
  /** The service has the proof, or gets it with this answer. The page then waits, as the one for codes does. */
  verify: (answer: StepAnswer) => void;
  /** The user left: nothing is done. */
  cancel: () => void;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    TwoStepVerify: TwoStepVerifyParams;
    /** The page stands with the sign-in: only new users and forgotten passwords need it. */
    SetPassword: SetPasswordParams;
    MultiVerifyCodesPage: TransactionStepParams & {
      verifyTypes: readonly string[];
      maskAccounts?: readonly MaskedAccount[];
      verify_failed?: RequestFailure;
    };
    HyperLinkPage: TransactionStepParams & {
      /** Where a link can go, masked. */
      verifyAccount: { email?: string; sms?: string };
      /** What the link confirms. */
      biz_params?: object;
      deviceInfo?: DeviceInfo;
    };
    /** The check of the user's face, and the wait for what comes of it. */
    verifyWaiting: TransactionStepParams;
    VerifyCode: {
      /** What the codes are for, in the service's words. */
      action: string;
      /** Runs the operation with the codes. False when it didn't work, of which it has told the user. */
      networkRequest: (codes: StepAnswer) => Observable<boolean>;
      /** In place of going back. */
      onResult?: () => void;
      /** Whether an authenticator code is asked for; true when absent. */
      isMustOtp?: boolean;
    };
    AreaCodePage: {
      /** Adds the countries that are served besides the main ones. */
      supportCN?: boolean;
      /** The countries offered at sign-up. */
      loginCorrelation?: boolean;
      /** It isn't for a phone number: area codes say nothing. */
      isPlace?: boolean;
      selectItem?: CountryInfo;
      onChoose?: (country: CountryInfo) => void;
      /** Only for another country than `selectItem`. */
      onChange?: (country: CountryInfo) => void;
    };
  }
}
