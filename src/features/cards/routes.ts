import type { CardAccount } from './cardAccount';
import type { CardReceipt } from './payment/receipt';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    AddCashDebitCard:
      | {
          /** The card that pays, unless the user chooses another one. */
          cardId?: string;
          /** Text of the button that leads back after a payment, for a form that waits for the dollars. */
          successButton?: string;
          /** Set by a purchase that waits for a card. As soon as a card can pay, this is called and the page closes. */
          onCardReady?: (card: CardAccount) => void;
        }
      | undefined;
    AddCashResult: {
      /** Whether the payment went through. */
      isPaid: boolean;
      /** Amounts of a payment that went through. */
      receipt?: CardReceipt;
      failReason?: string;
      failDetail?: string;
      account?: CardAccount;
      successButton?: string;
    };
    CreateDebitAccountForm: undefined;
    ApplePay: undefined;
    /** Amount and remaining limit as decimal texts, in US dollars. */
    AddCashApplePayPreview: { amount: string; balanceLimit: string };
  }
}
