import type { CardAccount } from './cardAccount';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    AddCashDebitCard:
      | {
          /** The card that pays, unless people choose another. */
          cardId?: string;
          /** Names the way back from a payment that has arrived, for a form that waits for the dollars. */
          successButton?: string;
        }
      | undefined;
    AddCashResult: {
      /** What arrived, in US dollars. Absent after a payment that failed. */
      arrived?: string;
      failReason?: string;
      failDetail?: string;
      account?: CardAccount;
      successButton?: string;
    };
    CreateDebitAccountForm: undefined;
    ApplePay: undefined;
    /** Decimal texts, in US dollars. */
    AddCashApplePayPreview: { amount: string; balanceLimit: string };
  }
}
