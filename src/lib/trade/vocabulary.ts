import { named } from '../common/named';

/** The profit to which a martingale bot's stop-loss percentage refers. */
export const MTGStopLossType = named('baseTotalProfit', 'baseUnrealizedProfit');
export type MTGStopLossType = (typeof MTGStopLossType)[keyof typeof MTGStopLossType];

/** The price or percentage that a settings sheet of a martingale bot changes. */
export const MartingaleParamPriceType = named(
  'stopScalePrice',
  'takeProfitPercentage',
  'stopLossPercentage',
  'stopLossBaseUnrealizedProfit',
);
export type MartingaleParamPriceType = (typeof MartingaleParamPriceType)[keyof typeof MartingaleParamPriceType];

/** Filters of the manual order list. */
export const ManualOrderStatus = named('running', 'finished', 'filled', 'canceled');
export type ManualOrderStatus = (typeof ManualOrderStatus)[keyof typeof ManualOrderStatus];

/** Problems that the app's own check finds before an order is sent. */
export const CreateOrderFailedReason = named('lowAmount', 'lowPrice', 'lowQuoteAmount', 'priceInvalid');
export type CreateOrderFailedReason = (typeof CreateOrderFailedReason)[keyof typeof CreateOrderFailedReason];

/**
 * Ways in which the user receives a code that confirms a call to the trade service. The account service has its own
 * list.
 */
export const VerifyCodeType = named('sms', 'email', 'call');
export type VerifyCodeType = (typeof VerifyCodeType)[keyof typeof VerifyCodeType];
