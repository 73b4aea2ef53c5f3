import type { Observable } from 'rxjs';
import type { CountryInfo } from '@/core/account/accountInfo';
import type { CodeTokenData, DeviceInfo, StepAnswer } from '@/lib/account/steps';
import type { CodeIds } from '@/lib/account/verifyVocabulary';
import type { RequestFailure } from '@/lib/common/failure';

export interface TwoStepVerifyParams {
  /** What the codes confirm, in the service's words. */
  action: string;
  /** Kinds of proof that the step asks for. With `optionalFlag`, the user gives only one of them. */
  verifyTypes: readonly string[];
  optionalFlag?: boolean;
  /**
   * Name of the account as the user typed it. `email` and `phone` are the addresses that get the codes, and can be
   * masked.
   */
  account?: string;
  email?: string;
  phone?: string;
  /** Ids of the codes that the service has sent with the step. */
  codeIds?: CodeIds;
  tokenData?: CodeTokenData;
  /**
   * Begins the session again, which sends new codes, if the session is too old for another code. Answers false if it
   * isn't.
   */
  beginAnew?: () => boolean;
  /** Why the service refused the last answer. */
  verify_failed?: RequestFailure;
  /** Takes the answer. The page then waits, until the session asks again, shows its next page or closes this one. */
  verify: (answer: StepAnswer) => void;
  /** Called when the user goes back, or leaves without an answer. */
  cancel: () => void;
}

export interface SetPasswordParams {
  /** Takes the new password. The page then waits, until the session shows another page or closes this one. */
  commitPassword: (password: string, referralCode: string) => void;
  /** Called when the user leaves without a password. */
  cancel: () => void;
  isSignUp?: boolean;
}

/** Parameters of a page on which the user gives one proof that a transaction asks for. */
export interface TransactionStepParams {
  txnId: string;
  /** What the proof confirms, in the service's words. */
  action: string;
  /**
   * Takes the user's proof, or an empty answer once the service itself has the proof. The page then waits, until the
   * session asks again, shows its next page or closes this one.
   */
  verify: (answer: StepAnswer) => void;
  /** Called when the user leaves. If they haven't answered yet, the transaction isn't made. */
  cancel: () => void;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    TwoStepVerify: TwoStepVerifyParams;
    /** Page for a new password. It belongs to the sign-in feature: only new users and forgotten passwords need it. */
    SetPassword: SetPasswordParams;
    MultiVerifyCodesPage: TransactionStepParams & {
      verifyTypes: readonly string[];
      /** Addresses that get the codes, as the user may see them. */
      email?: string;
      phone?: string;
      verify_failed?: RequestFailure;
    };
    HyperLinkPage: TransactionStepParams & {
      /** Addresses that can get the link, as the user may see them. */
      verifyAccount: { email?: string; sms?: string };
      /** Data of the transaction that the link confirms. */
      biz_params?: object;
      deviceInfo?: DeviceInfo;
    };
    /** Page that checks the user's face, and waits for the result. */
    verifyWaiting: TransactionStepParams;
    VerifyCode: {
      /** What the codes confirm, in the service's words. */
      action: string;
      /** Runs the operation with the codes. Emits false if it failed, after it has told the user. */
      networkRequest: (codes: StepAnswer) => Observable<boolean>;
      /** Called instead of going back. */
      onResult?: () => void;
      /** Whether an authenticator code is asked for; true if absent. */
      isMustOtp?: boolean;
    };
    AreaCodePage: {
      /** Adds countries that are served besides the main ones. */
      supportCN?: boolean;
      /** Offers only the countries in which users can sign up. */
      loginCorrelation?: boolean;
      /** The choice isn't for a phone number, so area codes are hidden. */
      isPlace?: boolean;
      selectItem?: CountryInfo;
      onChoose?: (country: CountryInfo) => void;
      /** Called only if the chosen country isn't `selectItem`. */
      onChange?: (country: CountryInfo) => void;
    };
  }
}
