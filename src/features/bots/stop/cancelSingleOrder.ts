import { ErrorGenerate } from '@/lib/common/failure';
import { NOT_PREPARED } from '@/lib/trade/api/copyTradeOrders';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { parseOrderCancelError } from '@/lib/trade/serverErrors/transferErrors';
import type { Desk } from '../BotKind';
import { sendChange } from '../operations/sendChange';

/**
 * Text for a bot that couldn't be stopped. Copies are stopped through the copy service, which may fail to prepare the
 * request.
 */
function closeErrorText(failure: unknown, $st: TextLookup): string {
  const { code } = ErrorGenerate.formatterError(failure);
  return code === NOT_PREPARED ? $st('bot_copy_not_stopped') : parseOrderCancelError(failure, $st);
}

/** Stops a bot with a single request. The pages that follow the bot show the result, also after a lost answer. */
export const cancelSingleOrder = (bot: BotOrder, desk: Desk, convertIntoEarnCoin: boolean): void =>
  sendChange(
    desk.api.cancelOrderObservable(bot, { convert_into_earn_coin: convertIntoEarnCoin }),
    'order_cancel_success',
    desk,
    { textOf: closeErrorText },
  );
