/** Which profit a martingale bot's stop-loss percentage refers to. */
export const MTGStopLossType = {
  baseTotalProfit: 'baseTotalProfit',
  baseUnrealizedProfit: 'baseUnrealizedProfit',
} as const;
export type MTGStopLossType = (typeof MTGStopLossType)[keyof typeof MTGStopLossType];

/** The price or percentage that a parameter sheet of a portfolio bot edits. */
export const MartingaleParamPriceType = {
  stopScalePrice: 'stopScalePrice',
  takeProfitPercentage: 'takeProfitPercentage',
  stopLossPercentage: 'stopLossPercentage',
  stopLossBaseUnrealizedProfit: 'stopLossBaseUnrealizedProfit',
} as const;
export type MartingaleParamPriceType = (typeof MartingaleParamPriceType)[keyof typeof MartingaleParamPriceType];

/** Filters of the manual order list. */
export const ManualOrderStatus = {
  running: 'running',
  finished: 'finished',
  filled: 'filled',
  canceled: 'canceled',
} as const;
export type ManualOrderStatus = (typeof ManualOrderStatus)[keyof typeof ManualOrderStatus];

/** What the local check before an order is sent found wrong. */
export const CreateOrderFailedReason = {
  lowAmount: 'lowAmount',
  lowPrice: 'lowPrice',
  lowQuoteAmount: 'lowQuoteAmount',
  priceInvalid: 'priceInvalid',
} as const;
export type CreateOrderFailedReason = (typeof CreateOrderFailedReason)[keyof typeof CreateOrderFailedReason];

/** How a code that confirms a trade service call reaches the user. The account service has its own kinds. */
export const VerifyCodeType = { sms: 'sms', email: 'email', call: 'call' } as const;
export type VerifyCodeType = (typeof VerifyCodeType)[keyof typeof VerifyCodeType];
