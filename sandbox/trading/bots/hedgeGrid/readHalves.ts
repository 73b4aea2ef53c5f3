/*
 * Reads what a hedge grid request asks for: its long and short halves, the running bot that they
 * may join, and the investment that is still allowed. The results fit together, as the contract
 * shared by the halves sets the limit, and the bot that was found lowers it.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import { OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import { isRecord, UnfitField } from '../../../fields';
import { Refusal } from '../../../service';
import { ALREADY_CLOSED, type BotDesk } from '../Bot';
import type { Ladder } from '../contractGrid/contractLadder';
import { contractOf, mostInvestment, readLadder } from '../contractGrid/readPlan';
import { type Body, text } from '../request';
import { HedgeGrid } from './HedgeGrid';
import type { HalfTrend } from './HedgeHalf';

export interface HalfRequest {
  readonly trend: HalfTrend;
  readonly body: Body;
  readonly grid: Ladder;
}

export function readHalves(desk: BotDesk, request: Body): [HalfRequest, ...HalfRequest[]] {
  // Long comes before short whatever the order in the request, so a lone short half is first in
  // the result.
  const halves = ([GridFuturesTrend.long, GridFuturesTrend.short] as const).flatMap((trend): HalfRequest[] => {
    const body = request[trend];
    if (!isRecord(body)) return [];
    // The key decides the trend: it is spread last and overrides a trend that the body itself
    // names.
    return [{ trend, body, grid: readLadder(contractOf(desk, body), { ...body, trend }) }];
  });
  const [first, ...more] = halves;
  if (!first) throw new UnfitField('long', 'a grid, or "short"');
  if (more.some(({ grid }) => grid.contract !== first.grid.contract))
    throw new UnfitField('short', 'on the same contract');
  return [first, ...more];
}

/** Finds the bot that gets another half; undefined where the request is about a new bot. */
export function earlierBot({ botsOf }: BotDesk, userId: string, request: Body): HedgeGrid | undefined {
  const id = text(request, 'qv_order_id');
  if (!id) return undefined;
  const bot = botsOf(userId).find(({ origin, status }) => origin.id === id && status === OrderExternalStatus.open);
  // A bot that wasn't found, has ended or is of another type fails this one test, since undefined
  // is no instance either.
  if (!(bot instanceof HedgeGrid)) throw new Refusal(ALREADY_CLOSED, 'The bot has ended: it gets no other grid');
  return bot;
}

/** Largest investment for both halves together, less the part that is already in use. */
export function mostFor(desk: BotDesk, grid: Ladder, bot: HedgeGrid | undefined): SafeDecimal {
  // The shared margin doesn't count as used: with a limit of 1000, a cost of 700 and a margin of
  // 100, 400 is left.
  const used = bot ? bot.cost().sub(bot.extraMargin) : 0;
  return SafeDecimal.max(0, mostInvestment(desk, grid).sub(used));
}
