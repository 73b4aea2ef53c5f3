declare module '@/core/navigation/routes' {
  interface RouteParams {
    AddressBook: undefined;
    /** All of it can be changed there. */
    AddressAdd:
      | {
          coin?: string;
          chain?: string;
          coinAddress?: string;
          addressMemo?: string;
          /** It is to join the whitelist. */
          isWhite?: boolean;
        }
      | undefined;
  }
}

export {};
