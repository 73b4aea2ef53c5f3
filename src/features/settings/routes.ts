export interface AccountItem {
  key: string;
  title: string;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /**
     * Page on which the user chooses one of several accounts. `currentAccount` is the key of the current one. The page
     * closes after `onResult`.
     */
    AccountSelectPage: {
      supportAccountItems?: readonly AccountItem[];
      currentAccount?: string;
      onResult?: (item: AccountItem) => void;
    };
  }
}
