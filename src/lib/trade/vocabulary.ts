import { named } from '../common/named';

/** Which profit a martingale bot's stop-loss percentage refers to. */
export const MTGStopLossType = named('baseTotalProfit', 'baseUnrealizedProfit');
export type MTGStopLossType = (typeof MTGStopLossType)[keyof typeof MTGStopLossType];

/** The price or percentage that a parameter sheet of a portfolio bot edits. */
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

/** What the local check before an order is sent found wrong. */
export const CreateOrderFailedReason = named('lowAmount', 'lowPrice', 'lowQuoteAmount', 'priceInvalid');
export type CreateOrderFailedReason = (typeof CreateOrderFailedReason)[keyof typeof CreateOrderFailedReason];

/** How a code that confirms a trade service call reaches the user. The account service has its own kinds. */
export const VerifyCodeType = named('sms', 'email', 'call');
export type VerifyCodeType = (typeof VerifyCodeType)[keyof typeof VerifyCodeType];
