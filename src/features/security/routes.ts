import type { AccountType, SignedDevices } from '@/lib/account/accountVocabulary';
import type { KycInfo } from '@/lib/account/kycVocabulary';
import type { StepAnswer } from '@/lib/account/steps';
import type { RequestFailure } from '@/lib/common/failure';
import type { RegisterPeriod } from './registerPeriods';

interface NamedOption {
  key: string;
  name: string;
}

/** Something that keeps an account open, and the way to clear it. */
export interface RejectedClose {
  title: string;
  pressStr: string;
  onPress: () => void;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Binds a second name to sign in with, or lets one go. */
    AccountBind: { bindType: AccountType };
    BindOtpPage: {
      /** The secret that the authenticator makes its codes from. */
      bindKey: string;
      /** The service's word on the last code. */
      verify_failed?: RequestFailure;
      verify: (answer: StepAnswer) => void;
      cancel: () => void;
    };
    ResetOtpBotChoose: { onChoose?: (option: NamedOption) => void; selectItem?: NamedOption } | undefined;
    RegisterTimeRange:
      | { onPress: (period: RegisterPeriod & { display: string }) => void; registerTimeInfo?: RegisterPeriod }
      | undefined;
    CloseAccountTipsPage: undefined;
    CloseAccountCheckAssetPage: { rejectCloseList: RejectedClose[] };
    AccountKycVerifyPage: {
      /** Of the user's identity record, as far as it is known. */
      userInfo?: NonNullable<KycInfo['kycInfo']>['userInfo'];
      verify: (answer: StepAnswer) => void;
      cancel: () => void;
    };
    /** The devices as they are known; the page reads them anew. */
    SignedDevices: Partial<SignedDevices> | undefined;
  }
}
