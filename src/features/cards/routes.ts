import type { CardAccount } from './cardAccount';
import type { CardReceipt } from './payment/receipt';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    AddCashDebitCard:
      | {
          /** The card that pays, unless people choose another. */
          cardId?: string;
          /** Names the way back from a payment that has arrived, for a form that waits for the dollars. */
          successButton?: string;
          /** For a purchase that waits for a card: it is returned to as soon as there is one that can pay. */
          onCardReady?: (card: CardAccount) => void;
        }
      | undefined;
    AddCashResult: {
      /** Whether it went through. */
      isPaid: boolean;
      /** Of a payment that did. */
      receipt?: CardReceipt;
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
