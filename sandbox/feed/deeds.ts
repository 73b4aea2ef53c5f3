import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import type { Bot } from '../trading/bots/Bot';
import { SpotGrid } from '../trading/bots/spotGrid/SpotGrid';
import type { Copies, PublishedBot } from '../trading/copies';

/** Action of a user with a bot that people can copy, or with a copy of such a bot, as the exchange's books have it. */
export interface Deed {
  readonly id: string;
  readonly action: OrderFeedAction;
  readonly at: number;
  readonly published: PublishedBot;
  /** Bot that the action was done with: the original, or a copy. */
  readonly bot: Bot;
  /** Amount that was moved, in `coin`. */
  readonly amount?: SafeDecimal;
  readonly coin?: string;
}

type Step = Pick<Deed, 'action' | 'at' | 'amount' | 'coin'>;

/** All actions with a bot and its copies, oldest first. */
export function deedsOf(published: PublishedBot, copies: Copies): readonly Deed[] {
  const { bot } = published;
  const own: Step[] = [{ action: OrderFeedAction.create, at: bot.createdAt }];
  if (!bot.isRunning) own.push({ action: OrderFeedAction.terminate, at: bot.closedAt });
  const all = copies.allCopiesOf(published).map((copy): [Bot, Step[]] => [copy, stepsOf(copy)]);
  return [[bot, own] as const, ...all]
    .flatMap(([owner, steps]) =>
      steps.map((step, place): Deed => ({ ...step, id: `${owner.origin.id}-${place}`, published, bot: owner })),
    )
    .sort((one, other) => one.at - other.at);
}

/**
 * Start, additions and end of a copy. A step must keep its place in the list, since the id of the action contains that
 * place.
 */
function stepsOf(copy: Bot): Step[] {
  const quote = copy.market.quote.code;
  const [first, ...more] = copy instanceof SpotGrid ? copy.changes : [];
  const begun: Step = {
    action: OrderFeedAction.open,
    at: copy.createdAt,
    amount: first?.invested ?? copy.invested(),
    coin: first?.coin ?? quote,
  };
  const grown = first
    ? more.filter(({ invested }) => invested.gt(0)).map(({ at, invested, coin }) => ({ at, amount: invested, coin }))
    : copy.transfers.filter(({ direction, status }) => direction === 'in' && status === 'success');
  const steps = [
    begun,
    ...grown.map(({ at, amount, coin }): Step => ({ action: OrderFeedAction.invest_in, at, amount, coin })),
  ];
  if (copy.isRunning) return steps;
  const left = copy.invested().add(copy.profit());
  return [...steps, { action: OrderFeedAction.close, at: copy.closedAt, amount: left, coin: quote }];
}
