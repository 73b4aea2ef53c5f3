import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import type { PostOrderParams } from '@/lib/trade/wireExperts';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

const { gridV3, gridV4, gridShort, ig, SR, martingale } = ExchangeOrderType;

/** Bots that experts can show on a post. */
export const PostSupportBots: readonly ExchangeOrderType[] = [gridV3, gridV4, gridShort, ig, SR, martingale];

interface Inner {
  subType?: string;
  coins?: readonly { base: string; isDeleted?: boolean }[];
}

/** A bot as it hangs on a post: which it is. How it is set up, readers see in the bot itself. */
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
