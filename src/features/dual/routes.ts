import type { DualProduct } from '@/lib/earn/dualFigures';
import type {
  DCMActivityType,
  WireDualActivity,
  WireDualGroup,
  WireDualOrder,
  WireDualPreProduct,
} from '@/lib/earn/wireDual';
import type { PostOrderParams } from '@/lib/trade/wireExperts';

/** Products of one pair and one side (sell high or buy low). With an activity, the trial fund pays for them. */
export type DualGroup = Pick<WireDualGroup, 'title' | 'base' | 'quote' | 'dual_type'> &
  Partial<Pick<WireDualActivity, 'currency' | 'activity_id' | 'invest_amount'>>;

/** Page with choices. `onChoose` is missing after a reload of the page. */
interface Picker<Item> {
  listData: readonly Item[];
  selectItem?: Item;
  onChoose: (choice: { item: Item }) => void;
}

export interface DayItem {
  /** Last moment of the products, in milliseconds. */
  end: number;
  /** Annualized return of the first product that ends on this day. */
  annualized?: string;
}

export interface StrikeItem {
  strike: string;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    DualCoinFMDetails: { data: DualGroup };
    DualCoinFMSearchPage: { groupInfo: DualGroup; title: string; minStrike?: string; maxStrike?: string };
    /** Page of one product on its price chart: the one with `product_id`, else one of the pair and side. */
    dual_investment: Partial<Pick<DualProduct, 'base' | 'quote' | 'currency' | 'dual_type' | 'product_id'>> | undefined;
    DCFMPolylineChooseDays: Picker<DayItem>;
    DCFMPolylineChooseStrike: Picker<StrikeItem>;
    DualOrder: Pick<WireDualOrder, 'base' | 'client_dual_id'>;
    /** Page of the trial fund. `from` says which page led there, for the statistics. */
    DCFMTrialFundPage: { from?: string } | undefined;
    /** Investments that have ended. With the activity type of the trial fund: all that the fund has paid for. */
    DualHistoryOrderPage: { activity_type?: DCMActivityType } | undefined;
    DualCoinZYBProductPage: { data: DualGroup };
    DualInvestDetailPage: { productInfo: WireDualPreProduct };
    StructuredOverviewChooseCoin: { coinList: readonly string[]; selectItem: string; onChoose: (coin: string) => void };
    DualShare: { order: WireDualOrder };
    /** Page that chooses an investment for a post. `setSelectOrder` receives what the post stores of it. */
    ContentPostChooseStructuredList: { setSelectOrder: (attached: PostOrderParams) => void };
    ContentPostChooseStructuredDetail: { order: WireDualOrder; onPress: () => void };
  }
}
