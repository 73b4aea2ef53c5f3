// Screens that use these name the texts of "cards" and "fundingAccounts" too.
import './routes';

export { useAddCard } from './AuthorizationSheet';
export { type CardAccount, canPay, cardAccount } from './cardAccount';
export type { CardPurpose } from './payment/followPayment';
export { useCardPayment } from './payment/useCardPayment';
export { useCardAmount } from './useCardAmount';
export { useDebitCards } from './useDebitCards';
