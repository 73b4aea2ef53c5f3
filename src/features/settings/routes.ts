import type { AccountType } from '@/lib/account/accountVocabulary';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Binds a second name to sign in with. */
    AccountBind: {
      /** What the user signs in with now. */
      account: string;
      accountType: AccountType;
      bindType: AccountType;
      /** The e-mail address that is there already; true when it is what the user signs in with. */
      bindState: string | boolean;
    };
  }
}
