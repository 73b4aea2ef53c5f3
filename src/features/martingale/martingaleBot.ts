import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';

export type Martingale = BotOrder<'martingale'>;

/** The coin that the bot's current round trades. */
export function coinOf({ exchangeMTGOrder }: Martingale) {
  const { coins, currentRoundBase } = exchangeMTGOrder;
  return coins.find(({ base }) => base === currentRoundBase) ?? coins[0];
}
