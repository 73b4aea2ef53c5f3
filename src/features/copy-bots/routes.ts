import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { GridReport } from './report/useGridDays';

/** The tabs of the page of a bot that people can copy. */
export const CopyBotTab = { bot: 0, own: 1, comments: 2 } as const;
export type CopyBotTab = (typeof CopyBotTab)[keyof typeof CopyBotTab];

/** The name of the tab with the user's copies. */
export const OWN_TAB = 'own';

/** Where people come from who open a link to a bot. */
export const FROM_SHARE = 'share';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /**
     * `defaultIndex`: the tab to open. `screen`: its name, for a page that may be open already. `messageId`: of the
     * notification that led here.
     */
    BotFeedDetail: {
      qvOrderId: string;
      qvOrderType: ExchangeOrderType;
      defaultIndex?: CopyBotTab;
      screen?: string;
      from?: string;
      messageId?: string;
    };
    HomeRobotProfitRanking: undefined;
    /** Those who have copied a bot. */
    CopyBotRank: { qv_order_id: string; qv_order_type: ExchangeOrderType };
    /** What a copied grid holds. */
    CopyBotIntro: { base: string; quote: string; baseAmount: string; quoteAmount: string };
    GridV4BotReportDayListPage: GridReport;
    /** `timestamp`: of the day, as the list tells it. */
    GridV4BotReportDayDetailPage: GridReport & { timestamp: number };
  }
}
