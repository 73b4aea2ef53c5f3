import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireMarginCheck } from '@/lib/trade/wireFuturesGrid';
import { type Body, decimal } from '../request';
import { written } from '../spotGrid/gridData';
import type { ContractBot } from './ContractBot';
import { pricesBeforeAndAfter } from './verdict';

const NOTHING = new SafeDecimal(0);

/** How much margin can come or go, and what that does to the prices at which the bot is liquidated. */
export function marginCheck(bot: ContractBot, body: Body) {
  const amount = decimal(body, 'extra_margin');
  const isIn = body.type !== 'out';
  const most = isIn ? bot.ownerHas() : bot.spareMargin();
  const outlook = bot.outlook();
  const change = isIn ? amount : NOTHING.sub(SafeDecimal.min(amount, bot.extraMargin));
  return {
    check_result: amount.lte(most),
    max_amount: written(most),
    ...pricesBeforeAndAfter(bot, { ...outlook, money: outlook.money.add(change) }),
  } satisfies WireMarginCheck;
}
