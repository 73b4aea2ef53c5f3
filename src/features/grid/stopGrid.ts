import { type Desk, gridOrderCancel } from '@/features/bots';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';

export function stopGrid(bot: OrderOf<'gridV4'>, desk: Desk): void {
  const { baseAmount, quoteAmount, earnCoin } = bot.exchangeGridV4Order;
  gridOrderCancel(bot, { baseAmount, quoteAmount, earnCoin: earnCoin || bot.quote }, desk);
}
