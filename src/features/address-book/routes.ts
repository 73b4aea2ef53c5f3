declare module '@/core/navigation/routes' {
  interface RouteParams {
    /**
     * List of saved addresses. `coin` and `chain` are what the user is about to send: the form for a new address begins
     * with them.
     */
    AddressBook: { coin?: string; chain?: string } | undefined;
    /** Form for a new address, filled in with these values. The user can change all of them. */
    AddressAdd:
      | {
          coin?: string;
          chain?: string;
          coinAddress?: string;
          addressMemo?: string;
          /** The address is to join the whitelist. */
          isWhite?: boolean;
        }
      | undefined;
  }
}

export {};
