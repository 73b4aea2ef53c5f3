/**
 * Fixed words for futures income, order states and paging direction, where each set serves both as
 * runtime values and as a type of the same name.
 */
export const FutureIncomeType = {
  TRANSFER: 'TRANSFER',
  WELCOME_BONUS: 'WELCOME_BONUS',
  REALIZED_PNL: 'REALIZED_PNL',
  FUNDING_FEE: 'FUNDING_FEE',
  COMMISSION: 'COMMISSION',
  INSURANCE_CLEAR: 'INSURANCE_CLEAR',
} as const;
/**
 * Without `as const` on the object, this union would widen to plain `string` and accept any word.
 */
export type FutureIncomeType = (typeof FutureIncomeType)[keyof typeof FutureIncomeType];

export const FutureOrderStatus = {
  open: 'open',
  rejected: 'rejected',
  canceled: 'canceled',
  canceling: 'canceling',
  closed: 'closed',
} as const;
export type FutureOrderStatus = (typeof FutureOrderStatus)[keyof typeof FutureOrderStatus];

/** Direction in which a history is read, page by page. */
export const FutureDirect = {
  next: 'next',
  prev: 'prev',
} as const;
export type FutureDirect = (typeof FutureDirect)[keyof typeof FutureDirect];
