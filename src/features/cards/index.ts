// Screens that use these name the texts of "cards" and "fundingAccounts" too.
import './routes';

export { useAddCard } from './AuthorizationSheet';
export { type CardAccount, canPay, cardAccount } from './cardAccount';
export { cardRateText, useCardFeeRate } from './payment/cardFee';
export type { CardPurpose } from './payment/followPayment';
export { type CardReceipt, costText } from './payment/receipt';
export { useCardPayment } from './payment/useCardPayment';
export { type CardLimits, limitsText, useCardLimits } from './useCardLimits';
export { useDebitCards } from './useDebitCards';
