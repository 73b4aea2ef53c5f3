import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { parseOrderCancelError } from '@/lib/trade/serverErrors/transferErrors';
import type { Desk } from '../BotKind';
import { sendChange } from '../operations/sendChange';

/** Stops a bot: asked once. What became of it, also after a lost answer, the pages that follow the bot show. */
export const cancelSingleOrder = (bot: BotOrder, desk: Desk, convertIntoEarnCoin: boolean): void =>
  sendChange(
    desk.api.cancelOrderObservable(bot, { convert_into_earn_coin: convertIntoEarnCoin }),
    'order_cancel_success',
    desk,
    { textOf: parseOrderCancelError },
  );
