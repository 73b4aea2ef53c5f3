import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import { isRecord, UnfitField } from '../../../fields';
import type { BotDesk } from '../Bot';
import type { Ladder } from '../contractGrid/contractLadder';
import { contractOf, mostInvestment, readLadder } from '../contractGrid/readPlan';
import type { Body } from '../request';
import { HedgeGrid } from './HedgeGrid';
import type { HalfTrend } from './HedgeHalf';

export interface HalfRequest {
  readonly trend: HalfTrend;
  readonly body: Body;
  readonly grid: Ladder;
}

/** The halves that a request describes. */
export function readHalves(desk: BotDesk, request: Body): [HalfRequest, ...HalfRequest[]] {
  const halves = ([GridFuturesTrend.long, GridFuturesTrend.short] as const).flatMap((trend): HalfRequest[] => {
    const body = request[trend];
    if (!isRecord(body)) return [];
    return [{ trend, body, grid: readLadder(contractOf(desk, body), { ...body, trend }) }];
  });
  const [first, ...more] = halves;
  if (!first) throw new UnfitField('long', 'a grid, or "short"');
  if (more.some(({ grid }) => grid.contract !== first.grid.contract))
    throw new UnfitField('short', 'on the same contract');
  return [first, ...more];
}

/** The bot that gets another half. */
export const earlierBot = ({ botsOf }: BotDesk, userId: string, id: unknown): HedgeGrid | undefined =>
  botsOf(userId).find((bot): bot is HedgeGrid => bot instanceof HedgeGrid && bot.origin.id === id && bot.isRunning);

/** What both halves can have together, less what works already. */
export function mostFor(desk: BotDesk, grid: Ladder, bot: HedgeGrid | undefined): SafeDecimal {
  const used = bot ? bot.cost().sub(bot.extraMargin) : 0;
  return SafeDecimal.max(0, mostInvestment(desk, grid).sub(used));
}
