import type { BotOrder, ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

export type Martingale = BotOrder<'martingale'>;

export const isMartingale = (order: ExchangeOrder | undefined): order is Martingale =>
  order?.orderType === ExchangeOrderType.martingale;

/** The coin that the bot's current round trades. */
export function coinOf({ exchangeMTGOrder }: Martingale) {
  const { coins, currentRoundBase } = exchangeMTGOrder;
  return coins.find(({ base }) => base === currentRoundBase) ?? coins[0];
}
