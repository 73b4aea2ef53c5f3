export interface AccountItem {
  key: string;
  title: string;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** `currentAccount`: the key of the one of now. The page leaves after `onResult`. */
    AccountSelectPage: {
      supportAccountItems?: readonly AccountItem[];
      currentAccount?: string;
      onResult?: (item: AccountItem) => void;
    };
  }
}
