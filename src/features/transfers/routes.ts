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
    /**
     * Page for moving coins between the spot balance and the balance for futures: out of futures, unless `fromAccount`
     * is the spot balance.
     */
    TransferPage: { fromAccount?: BalanceType; transferCoin?: string } | undefined;
    /** Page for depositing crypto. `currentCoin` is the coin that is chosen at first. */
    Deposit: { currentCoin?: string } | undefined;
    /** Page for withdrawing crypto. */
    withdraw: { currentCoin?: string; assetAddress?: Destination } | undefined;
    /**
     * Page on which the user chooses one of the coins. `onResult` gets the coin on its usual chain, once the page has
     * closed. `from` is for the tab that buys and sells: going back from there without a choice is reported.
     */
    dwCoinSelect: {
      coinNameList: readonly DWCoinInfo[];
      onResult: (coin: DWCoinInfo) => void;
      from?: 'BUY_SELL';
    };
    WithdrawResult: {
      /** Amount with its coin, such as "50 USDT". */
      leaves: string;
      /** The withdrawal takes longer, as the exchange may have to get the coin first. */
      isSlow: boolean;
      destination: Destination;
      /** The address is in the address book already. */
      isSaved: boolean;
    };
    /** History of deposits and withdrawals. */
    dwHistory:
      | {
          /** Tab that is open at first: deposits, unless this is `withdrawRecord`. */
          screen?: TransactionRouterName;
          /** The list that is open at first: one of these names, or the title of a list of rewards. */
          subScreenActivity?: TransactionRouterName | (string & {});
          /** Position of the channel whose records show first. Only for deposits of dollars. */
          defaultChannel?: number;
        }
      | undefined;
  }
}
