import type { Destination } from '@/core/wallet/savedAddresses';
import { named } from '@/lib/common/named';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';

/** The lists of the history, by the names that other screens and web pages know. */
export const TransactionRouterName = named(
  'depositRecord',
  'withdrawRecord',
  'depositCryptoRecord',
  'depositUSDRecord',
  'withdrawCryptoRecord',
  'withdrawUSDRecord',
);
export type TransactionRouterName = (typeof TransactionRouterName)[keyof typeof TransactionRouterName];

/** The balances between which a user can move coins. */
export const BalanceType = named('SPOT', 'FUND', 'FUTURES');
export type BalanceType = (typeof BalanceType)[keyof typeof BalanceType];

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Between the spot balance and the one for futures; out of the latter, unless it says so. */
    TransferPage: { fromAccount?: BalanceType; transferCoin?: string } | undefined;
    /** Crypto that comes in; without a coin the page lets people choose one. */
    Deposit: { currentCoin?: string } | undefined;
    /** Crypto that goes out. */
    withdraw: { currentCoin?: string; assetAddress?: Destination } | undefined;
    /** One of the coins; `onResult` gets it on its usual chain, once the page has closed. */
    dwCoinSelect: { coinNameList: readonly DWCoinInfo[]; onResult: (coin: DWCoinInfo) => void };
    WithdrawResult: {
      /** "50 USDT" */
      leaves: string;
      /** The exchange may have to get the coin first. */
      isSlow: boolean;
      destination: Destination;
      /** It is in the address book already. */
      isSaved: boolean;
    };
    /** What came in and went out. */
    dwHistory:
      | {
          /** Deposits, unless it is `withdrawRecord`. */
          screen?: TransactionRouterName;
          /** The list that is open at first: one of these names, or the title of a list of rewards. */
          subScreenActivity?: TransactionRouterName | (string & {});
          /** Of dollars that came in: the place of the channel whose records show first. */
          defaultChannel?: number;
        }
      | undefined;
  }
}
