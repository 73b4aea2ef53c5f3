import type { DualProduct } from '@/lib/earn/dualFigures';
import type { WireDualActivity, WireDualGroup, WireDualOrder } from '@/lib/earn/wireDual';

/** A pair on one side. With an activity its products are paid for by the trial fund. */
export type DualGroup = Pick<WireDualGroup, 'title' | 'base' | 'quote' | 'currency' | 'dual_type'> &
  Partial<Pick<WireDualActivity, 'activity_id' | 'invest_amount'>>;

/** What a picker offers. `onChoose` doesn't outlive a reload of the page. */
interface Picker<Item> {
  listData: readonly Item[];
  selectItem?: Item;
  onChoose: (choice: { item: Item }) => void;
}

export interface DayItem {
  /** The last moment, in milliseconds. */
  end: number;
  /** What its first product earns in a year. */
  annualized?: string;
}

export interface StrikeItem {
  strike: string;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    DualCoinFMDetails: { data: DualGroup };
    DualCoinFMSearchPage: { groupInfo: DualGroup; title: string; minStrike?: string; maxStrike?: string };
    /** A product on its price line: the first one that fits. */
    dual_investment: Partial<Pick<DualProduct, 'base' | 'quote' | 'currency' | 'dual_type' | 'product_id'>> | undefined;
    DCFMPolylineChooseDays: Picker<DayItem>;
    DCFMPolylineChooseStrike: Picker<StrikeItem>;
    DualOrder: Pick<WireDualOrder, 'base' | 'client_dual_id'>;
  }
}
