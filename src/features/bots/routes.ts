import { navigate } from '@/core/navigation/navigate';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { BotName } from '@/lib/trade/api/botCalls';
import type { BotOrder, ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { MessageKey } from '@/locales/en';
import type { BotParams } from './BotKind';
import type { BotEvent } from './create/botEvents';
import type { CoinAmount } from './release/releaseProfits';
import { OrderPairType } from './vocabulary';

/** The tabs of the orders page. */
export const ActiveTabIndex = { bot: 0, manual: 1 } as const;
export type ActiveTabIndex = (typeof ActiveTabIndex)[keyof typeof ActiveTabIndex];

/** Parameters for the page of a bot. An id and a type are enough. */
export interface BotPageParams extends BotName {
  /** The bot as the caller knows it: shown until it has been read. */
  orderInfo?: BotOrder;
  /** Somebody else's bot, which the user only follows: nothing can be done with it. */
  fromCopyTrade?: boolean;
  /** The tab to open, counted from 0 among those that the bot has. */
  defaultIndex?: number;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /**
     * `currentSymbolBotTab`: the pairs whose bots the list shows from now on. `share_id`: id of a shared bot to show.
     */
    TRADE: { currentSymbolBotTab?: OrderPairType; share_id?: string } | undefined;
    /**
     * `botType`: a bot type key; the order to follow, in `params`, has its own. `pair`: what the bot is to trade, if not
     * the pair that the app trades now.
     */
    CreateBotDetails: { botType?: string; botParams?: BotParams; pair?: PairName; params?: BotEvent };
    /** `name`: name of the bot whose settings the new one takes over. */
    CreateCopyRankBot: { order: ExchangeOrder; name: string };
    /**
     * `profitAndQuotes`: money that has come out of bots, one amount for each coin. `order`: the bot, if it came from a
     * single one. "closeOrder": the bot was closed, and the amount is its return, with "%" for the coin.
     */
    ShareGuideModalPage: { profitAndQuotes: readonly CoinAmount[]; order?: BotOrder; from?: 'closeOrder' };
    /** Pictures and a link of a bot for others. */
    ShareModalV3: { order: BotOrder };
    BotDetail: BotPageParams;
    GridProfitWithdraw: { exchangeOrder: BotOrder };
    /** `orderType` can also be a type that this app can't show. `close_time` is absent while the bot runs. */
    BotAboutPage: {
      id: string;
      orderType: string;
      /** Name of the bot, where its type doesn't tell it. */
      name?: MessageKey;
      timestamp: number;
      base: string;
      quote: string;
      close_time?: number;
    };
    BotOrderNote: BotName & { note?: string };
    /** `position`: the tab to open. */
    HistoryOrder: { position?: ActiveTabIndex } | undefined;
  }
}

/** Opens the list of running bots, for all pairs. */
export const openAllBots = (): void => navigate('main.TRADE', { currentSymbolBotTab: OrderPairType.all });
