import type { AccountCode } from '@/core/account/accountChecks';
import type { ThirdType } from '@/core/account/accountInfo';
import type { WayOn } from '@/core/navigation/wayOn';

interface SignInParams extends WayOn {
  /** Where the user came from, for the reports. */
  lastScreen?: string;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    SignIn:
      | (SignInParams & {
          /** Email address or phone number with which the field is filled in, such as one that was typed at sign-up. */
          accountEmail?: string;
          toastText?: string;
        })
      | undefined;
    SignUp: SignInParams | undefined;
    ResetPassword: { account?: string; accountCode?: AccountCode } | undefined;
    CreateNewAccountWithGmail: {
      /** Email address of the Apple or Google identity. */
      mail: string;
      /** The service's own token for the identity. */
      token: string;
      from: 'signIn' | 'signUp';
      /** When the user pressed the button, in milliseconds. */
      start: number;
      type: ThirdType;
    } & WayOn;
  }
}
