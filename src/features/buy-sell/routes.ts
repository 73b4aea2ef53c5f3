import { navigate } from '@/core/navigation/navigate';
import type { CardReceipt } from '@/features/cards';
import type { SwapRecordCoin } from '@/lib/trade/api/oneStepOrders';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { Deal } from './dealCost';

/** What the BUY_SELL tab shows; phones store the words. */
export const EBuySellView = { NULL: 'null', BASE: 'base', PRO: 'pro' } as const;
export type EBuySellView = (typeof EBuySellView)[keyof typeof EBuySellView];

/** The pages of its simple view. */
export const BuySellScreenName = { buy: 'Buy', sell: 'Sell', convert: 'Convert' } as const;
export type BuySellScreenName = (typeof BuySellScreenName)[keyof typeof BuySellScreenName];

export interface BuySellPair {
  /** The coin that is given away, and the one that comes for it. One that isn't named stays as it was chosen. */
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
  /** Lists the placed orders of all pairs, whatever it says. */
  currentPairTab?: string;
  /** When the user was sent here because they hold the coin that they wanted to spend. */
  isFormHasBaseNoquoteClick?: number;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    BUY_SELL: BuySellParams | undefined;
    /** `lackingCount`: how much of the coin is missing. */
    TradingBNEHelp: { lackingCount: string; quote: string };
    TradingBNESwapList: { quote?: string } | undefined;
    /** The history that is shown first. */
    ConvertHistory: { screen?: BuySellScreenName } | undefined;
    /** What was changed together, and when. */
    AssetSwapRecordDetails: { coins: readonly SwapRecordCoin[]; title: string };
    /** The dollar coin that is given. */
    ConvertStableCoin: { base?: string } | undefined;
    USDSwap: { from?: string; to?: string } | undefined;
    /** Of the coins that can be bought for dollars. `app_enter_from`: reported. */
    BuyCryptoChooseAsset: { app_enter_from?: string } | undefined;
    /** The page has left when it answers. `isConvertFrom`: lists coins without a balance too. */
    SellCryptoChooseAsset: { coins: readonly string[]; isConvertFrom?: boolean; onSelect: (coin: string) => void };
    /** `chosen`: the one of now. */
    ChooseAsset: { coins: readonly string[]; chosen?: string; onSelect: (coin: string) => void };
    /** Without an amount the order failed, maybe for a `reason`. */
    BuyCryptoResult: {
      receivedCoin: string;
      receivedAmount?: string;
      /** What it came to, where that is known. */
      deal?: Deal;
      reason?: string;
      /** What a failed order would have taken from the balance, where it still is. */
      keptCoin?: string;
      /** What the payment by card came to, if one paid. */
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
