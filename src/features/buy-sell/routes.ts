import { navigate } from '@/core/navigation/navigate';
import type { CardReceipt } from '@/features/cards';
import type { SwapRecordCoin } from '@/lib/trade/api/oneStepOrders';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { Deal } from './dealCost';

/** Views of the BUY_SELL tab. Phones store these words. */
export const EBuySellView = { NULL: 'null', BASE: 'base', PRO: 'pro' } as const;
export type EBuySellView = (typeof EBuySellView)[keyof typeof EBuySellView];

/** Pages in the simple view of the BUY_SELL tab. */
export const BuySellScreenName = { buy: 'Buy', sell: 'Sell', convert: 'Convert' } as const;
export type BuySellScreenName = (typeof BuySellScreenName)[keyof typeof BuySellScreenName];

export interface BuySellPair {
  /** Coin that the user gives. `to` is the one that they get. A coin that isn't named stays as it was chosen. */
  from?: string;
  to?: string;
  /** Where the user came from, for the reports. */
  source?: string;
}

export interface BuySellParams {
  viewType: EBuySellView;
  screen?: BuySellScreenName;
  params?: BuySellPair;
  /** Tells one visit from the next: the tab stays open between them. */
  routeId: number;
  /** An old order that is to be placed again by hand. Its pair must be the one that the app trades. */
  followOrder?: { order?: ExchangeOrder; copyType?: string; copyFrom?: string };
  /** If this is set, the tab lists the placed orders of all pairs, whatever the text says. */
  currentPairTab?: string;
  /**
   * Set if another page sent the user here because they hold the base coin, but not the coin that pays for it. A new
   * value shows the explanation again.
   */
  isFormHasBaseNoquoteClick?: number;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    BUY_SELL: BuySellParams | undefined;
    /** Page for users who have too little of a coin. `lackingCount` is the amount that is missing. */
    TradingBNEHelp: { lackingCount: string; quote: string };
    TradingBNESwapList: { quote?: string } | undefined;
    /** History of purchases, sales and conversions. `screen` is the list that shows first. */
    ConvertHistory: { screen?: BuySellScreenName } | undefined;
    /** Page with coins that were changed together. The title tells when. */
    AssetSwapRecordDetails: { coins: readonly SwapRecordCoin[]; title: string };
    /** Page for changing dollar coins. `base` is the one that the user gives. */
    ConvertStableCoin: { base?: string } | undefined;
    USDSwap: { from?: string; to?: string } | undefined;
    /** Page with the coins that can be bought for dollars. `app_enter_from` is for the reports. */
    BuyCryptoChooseAsset: { app_enter_from?: string } | undefined;
    /**
     * Page on which the user chooses a coin to sell or to convert. `onSelect` is called once the page has closed. With
     * `isConvertFrom`, coins without a balance are in the list too.
     */
    SellCryptoChooseAsset: { coins: readonly string[]; isConvertFrom?: boolean; onSelect: (coin: string) => void };
    /** Page on which the user chooses one of the `coins`. `chosen` is the current one. */
    ChooseAsset: { coins: readonly string[]; chosen?: string; onSelect: (coin: string) => void };
    /**
     * Result of a purchase, sale or conversion. Without `receivedAmount`, the order has failed, and `reason` may tell
     * why.
     */
    BuyCryptoResult: {
      receivedCoin: string;
      receivedAmount?: string;
      /** What the order has cost and brought, if that is known. */
      deal?: Deal;
      reason?: string;
      /** Coin that a failed order would have taken from the balance. It is still there. */
      keptCoin?: string;
      /** Amounts of the payment by card, if a card has paid. */
      card?: CardReceipt;
      fromPage?: 'buy' | 'sell' | 'convert';
    };
  }
}

/** Opens the orders that wait for their price, of all pairs. */
export const openPlacedOrders = (): void =>
  navigate('main.BUY_SELL', { viewType: EBuySellView.PRO, routeId: Date.now(), currentPairTab: 'all' });

/** Opens the BUY_SELL tab on a trade between two coins. */
export function openBuySell(screen: BuySellScreenName, pair: BuySellPair): void {
  const params: BuySellParams = { viewType: EBuySellView.BASE, screen, params: pair, routeId: Date.now() };
  navigate('main.BUY_SELL', params);
}
