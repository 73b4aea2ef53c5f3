import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import type { PostOrderParams } from '@/lib/trade/wireExperts';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

const { gridV3, gridV4, gridShort, ig, SR, martingale } = ExchangeOrderType;

/** Types of bots that can be attached to a post. */
export const PostSupportBots: readonly ExchangeOrderType[] = [gridV3, gridV4, gridShort, ig, SR, martingale];

interface Inner {
  subType?: string;
  coins?: readonly { base: string; isDeleted?: boolean }[];
}

/** What a post stores of its bot: enough to find the bot. Readers see its settings in the bot itself. */
export function attachedBot(bot: BotOrder): PostOrderParams {
  const { subType, coins = [] } = (getInnerOrder(bot) ?? {}) as Inner;
  const { quote, orderType, id } = bot;
  const shown = orderType === SR ? coins.filter(({ isDeleted }) => !isDeleted) : coins;
  const isOfCoins = orderType === SR || orderType === martingale;
  return {
    order_type: orderType,
    order_id: id,
    pairs: isOfCoins ? shown.map(({ base }) => ({ base, quote })) : [{ base: bot.base, quote }],
    ...(orderType !== martingale && subType && { sub_type: subType }),
  };
}
