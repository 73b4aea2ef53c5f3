import type { DualProduct } from '@/lib/earn/dualFigures';
import type {
  DCMActivityType,
  WireDualActivity,
  WireDualGroup,
  WireDualOrder,
  WireDualPreProduct,
} from '@/lib/earn/wireDual';
import type { PostOrderParams } from '@/lib/trade/wireExperts';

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
    /** `from`: for the statistics. */
    DCFMTrialFundPage: { from?: string } | undefined;
    /** With the activity of the trial fund: what that has paid for. */
    DualHistoryOrderPage: { activity_type?: DCMActivityType } | undefined;
    DualCoinZYBProductPage: { data: DualGroup };
    DualInvestDetailPage: { productInfo: WireDualPreProduct };
    StructuredOverviewChooseCoin: { coinList: readonly string[]; selectItem: string; onChoose: (coin: string) => void };
    DualShare: { order: WireDualOrder };
    /** Gets what the chosen investment is on a post. */
    ContentPostChooseStructuredList: { setSelectOrder: (attached: PostOrderParams) => void };
    ContentPostChooseStructuredDetail: { order: WireDualOrder; onPress: () => void };
  }
}
