import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { GridReport } from './report/useGridDays';

/** Tabs on the page of a bot that can be copied. */
export const CopyBotTab = { bot: 0, own: 1, comments: 2 } as const;
export type CopyBotTab = (typeof CopyBotTab)[keyof typeof CopyBotTab];

/** Name of the tab with the user's copies. */
export const OWN_TAB = 'own';

/** Value of `from` for users who come by a shared link to a bot. */
export const FROM_SHARE = 'share';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /**
     * Page of a bot that can be copied. `defaultIndex` is the tab to open; `screen` is the name of a tab, for a page
     * that may be open already; `messageId` is the notification that led here.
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
    /** List of the users who have copied a bot. */
    CopyBotRank: { qv_order_id: string; qv_order_type: ExchangeOrderType };
    /** Explains how a copied grid works, with the coins that it holds. */
    CopyBotIntro: { base: string; quote: string; baseAmount: string; quoteAmount: string };
    GridV4BotReportDayListPage: GridReport;
    /** Report of one day. `timestamp` is the time that stands for the day in the list of days. */
    GridV4BotReportDayDetailPage: GridReport & { timestamp: number };
  }
}
