import { SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  PauseResumeType,
  type WireMarginCheck,
  type WirePauseCheck,
  type WireProfitCheck,
} from '@/lib/trade/wireFuturesGrid';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { type Body, decimal } from '../request';
import { written } from '../spotGrid/gridData';
import type { ContractBot } from './ContractBot';
import type { FuturesGrid } from './FuturesGrid';
import { pricesBeforeAndAfter, type Verdict } from './verdict';

const NOTHING = new SafeDecimal(0);

/** How much margin can come or go, and what that does to the prices at which the bot is liquidated. */
export function marginCheck(bot: ContractBot, body: Body): WireMarginCheck {
  const amount = decimal(body, 'extra_margin');
  const isIn = body.type !== 'out';
  const most = isIn ? bot.ownerHas() : bot.spareMargin();
  const outlook = bot.outlook();
  const change = isIn ? amount : NOTHING.sub(SafeDecimal.min(amount, bot.extraMargin));
  return {
    check_result: amount.lte(most),
    max_amount: written(most),
    ...pricesBeforeAndAfter(bot, { ...outlook, money: outlook.money.add(change) }),
  };
}

export function profitCheck(bot: FuturesGrid, body: Body): WireProfitCheck {
  const most = bot.undrawn();
  return { check_result: decimal(body, 'profit').lte(most), max_amount: written(most) };
}

/** A grid that rests keeps its position, and has no orders that could make it larger. */
export function pausing(bot: FuturesGrid, type: PauseResumeType): Verdict<WirePauseCheck> {
  const { grid } = bot;
  const isPause = type === PauseResumeType.pause;
  const outlook = bot.outlook();
  const after = isPause
    ? { ...outlook, legs: outlook.legs.map((leg) => ({ ...leg, orders: [] })) }
    : bot.outlookAfter(0, grid.plan);
  return {
    answer: {
      check_result: bot.step === (isPause ? OrderInnerStatus.running : OrderInnerStatus.paused),
      ...pricesBeforeAndAfter(bot, after),
    },
    run: () => (isPause ? bot.pause() : bot.resume()),
  };
}
