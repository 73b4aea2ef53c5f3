// Screens that use these exports have to load the texts of "cards" and "fundingAccounts" too.

export { useAddCard } from './AuthorizationSheet';
export { type CardAccount, canPay, cardAccount } from './cardAccount';
export { cardRateText, useCardFeeRate } from './payment/cardFee';
export { followHiddenPayment } from './payment/hiddenPayments';
export { madeOf } from './payment/lostAnswers';
export type { CardPurpose, NamedPayment } from './payment/purpose';
export { type CardReceipt, costText } from './payment/receipt';
export { type CardPayment, giveUpCoin, notePayment, paymentsOf, stageOf, takePayment } from './payment/storedPayments';
export { type Notice, tellPayment } from './payment/tellPayment';
export { useCardPayment } from './payment/useCardPayment';
export { type CardLimits, limitsText, useCardLimits } from './useCardLimits';
export { useDebitCards } from './useDebitCards';
