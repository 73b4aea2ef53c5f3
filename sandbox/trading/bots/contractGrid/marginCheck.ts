import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireMarginCheck } from '@/lib/trade/wireFuturesGrid';
import { type Body, decimal } from '../request';
import { written } from '../spotGrid/gridData';
import type { ContractBot } from './ContractBot';
import { pricesBeforeAndAfter } from './verdict';

const NOTHING = new SafeDecimal(0);

/** Tells how much margin can be added or taken out, and what that does to the bot's liquidation prices. */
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
