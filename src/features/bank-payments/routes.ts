/** Page from which the user paid from a bank account. `deposit` is also the name of a reported event. */
export const StripeACHPageFromType = {
  buyCrypto: 'ach_stripe_app_buy_crypto',
  deposit: 'ach_stripe_app_deposit',
} as const;
export type StripeACHPageFromType = (typeof StripeACHPageFromType)[keyof typeof StripeACHPageFromType];

declare module '@/core/navigation/routes' {
  interface RouteParams {
    StripeACH: undefined;
    StripeBuyResult: { amount: string; fromType: StripeACHPageFromType };
  }
}
