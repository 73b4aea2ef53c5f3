import type { SignatureTransferType } from '@/lib/trade/dollarBanks';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Page for withdrawing US dollars to the user's bank, by ACH unless `type` says "wire". */
    USDWithdraw: { type?: SignatureTransferType } | undefined;
  }
}
