import type { ExchangeOrder, OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

export type Rebalance = OrderOf<'SR'>;

export const isRebalance = (order: ExchangeOrder | undefined): order is Rebalance =>
  order?.orderType === ExchangeOrderType.SR;

/** Coins in the bot's portfolio now. */
export const coinsOf = ({ exchangeSROrder }: Rebalance) => exchangeSROrder.coins.filter(({ isDeleted }) => !isDeleted);

const MOST_NAMES = 3;

/** Names of the first coins: "BTC/ETH/SOL...". */
export function coinNames(bot: Rebalance): string {
  const names = coinsOf(bot).map(({ baseDisplay }) => baseDisplay);
  return names.slice(0, MOST_NAMES).join('/') + (names.length > MOST_NAMES ? '...' : '');
}

/** Name that the user gave the bot, else the names of its coins. */
export const nameOf = (bot: Rebalance): string => bot.exchangeSROrder.userOrderName || coinNames(bot);
