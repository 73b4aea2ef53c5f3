import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { parseOrderCancelError } from '@/lib/trade/serverErrors/transferErrors';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import type { Desk } from '../BotKind';

/** People must have time to read that the outcome isn't known. */
const FAILURE_TIME = 4000;

/** Stops a bot: asked once. What became of it, also after a lost answer, the pages that follow the bot show. */
export function cancelSingleOrder(bot: BotOrder, { api, $st }: Desk, convertIntoEarnCoin: boolean): void {
  ProgressHud.during(api.cancelOrderObservable(bot, { convert_into_earn_coin: convertIntoEarnCoin })).subscribe({
    next: () => toast($st('order_cancel_success')),
    error: (failure) => toast(parseOrderCancelError(failure, $st), FAILURE_TIME),
  });
}
