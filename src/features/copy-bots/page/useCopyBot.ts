import { catchError, forkJoin, map, of, timer } from 'rxjs';
import { useRunningBots } from '@/core/orders/liveOrderHooks';
import { useAppSelector } from '@/core/store/AppState';
import { type LiveData, useLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { type CopyBot, copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

const READ_EVERY = 30_000;

interface CopyBotName {
  qvOrderId: string;
  qvOrderType: ExchangeOrderType;
}

/** A bot that can be copied. Its state, its copies and its returns are read again while the page is open. */
export function useCopyBot({ qvOrderId, qvOrderType }: CopyBotName): LiveData<CopyBot> {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const name = { qv_order_id: qvOrderId, qv_order_type: qvOrderType };
  const read = (known?: CopyBot) =>
    forkJoin([
      copyTradeReads.queryOrderFeedListTradingBotOrder(name, userId !== undefined),
      // The page shows the bot even while its returns can't be read.
      copyTradeReads.queryBotStatisticOverview(name).pipe(catchError(() => of(known?.overView))),
    ]).pipe(map(([bot, overView]): CopyBot => ({ ...bot, overView })));
  return useLive([qvOrderId, userId], (reloads) =>
    followByReading({ name: 'bot to copy', read, gaps: timer(READ_EVERY, READ_EVERY), reloads }),
  );
}

/** The user's running copies of a bot. Nothing before the user has signed in. */
export function useCopiesOf({ qvOrderId, qvOrderType }: CopyBotName): LiveData<readonly BotOrder[]> {
  const running = useRunningBots({ orderTypes: [qvOrderType] });
  const isCopy = (bot: BotOrder) => bot.copyType === OrderFollowType.copy_trade && bot.copyFrom === qvOrderId;
  return { ...running, data: (running.data as readonly BotOrder[] | undefined)?.filter(isCopy) };
}
