declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** `coin` and `chain`: what people are about to send. A new address is for that, unless they choose otherwise. */
    AddressBook: { coin?: string; chain?: string } | undefined;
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
