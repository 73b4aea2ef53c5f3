import type { SignatureTransferType } from '@/lib/trade/dollarBanks';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** US dollars to the user's bank, by ACH unless it says "wire". */
    USDWithdraw: { type?: SignatureTransferType } | undefined;
  }
}
