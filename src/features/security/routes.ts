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
    /** Page that adds an email address or phone number with which the user signs in, or removes it. */
    AccountBind: { bindType: AccountType };
    BindOtpPage: {
      /** The secret that the authenticator makes its codes from. */
      bindKey: string;
      /** Why the service has refused the last code. */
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
      /** The user's data from the identity check, as far as it is known. */
      userInfo?: NonNullable<KycInfo['kycInfo']>['userInfo'];
      verify: (answer: StepAnswer) => void;
      cancel: () => void;
    };
    /** Devices as far as they are known. The page reads them again. */
    SignedDevices: Partial<SignedDevices> | undefined;
  }
}
