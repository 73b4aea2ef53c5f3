import { navigate } from '@/core/navigation/navigate';

/** What the BUY_SELL tab shows; phones store the words. */
export const EBuySellView = { NULL: 'null', BASE: 'base', PRO: 'pro' } as const;
export type EBuySellView = (typeof EBuySellView)[keyof typeof EBuySellView];

/** The pages of its simple view. */
export const BuySellScreenName = { buy: 'Buy', sell: 'Sell', convert: 'Convert' } as const;
export type BuySellScreenName = (typeof BuySellScreenName)[keyof typeof BuySellScreenName];

export interface BuySellPair {
  /** The coin that is given away, and the one that comes for it. */
  from: string;
  to: string;
  /** Where the user came from, for the reports. */
  source: string;
}

export interface BuySellParams {
  viewType: EBuySellView;
  screen?: BuySellScreenName;
  params?: BuySellPair;
  /** Tells one visit from the next: the tab stays open between them. */
  routeId: number;
}

/** Opens the BUY_SELL tab on a trade between two coins. */
export function openBuySell(screen: BuySellScreenName, pair: BuySellPair): void {
  const params: BuySellParams = { viewType: EBuySellView.BASE, screen, params: pair, routeId: Date.now() };
  navigate('main.BUY_SELL', params);
}
