import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/** The tabs of the page of a bot that people can copy. */
export const CopyBotTab = { bot: 0, own: 1, comments: 2 } as const;
export type CopyBotTab = (typeof CopyBotTab)[keyof typeof CopyBotTab];

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** `defaultIndex`: the tab to open. `followOrderId`: of the user's copies, the one to show. */
    BotFeedDetail: {
      qvOrderId: string;
      qvOrderType: ExchangeOrderType;
      defaultIndex?: CopyBotTab;
      followOrderId?: string;
      from?: string;
    };
    HomeRobotProfitRanking: undefined;
  }
}
