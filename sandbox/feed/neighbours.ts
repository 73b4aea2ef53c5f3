/*
 * Fills the feed of a published bot with made-up talk. `beginTalk` writes a question and some
 * answers dated in the past, while `enliven` takes a turn every two hours of the exchange's clock
 * until the bot ends. Who speaks and which text is picked follow from a step counter or from the
 * bot's id, not from chance. Copies are bots created in the exchange's trading, and a post about
 * one hangs on the deed found for it.
 */
import { HOUR, MINUTE } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import { attempt } from '../attempt';
import type { Exchange } from '../exchange';
import { personNamed } from '../people';
import { settingsOf } from '../services/copyOrders';
import type { Bot } from '../trading/bots/Bot';
import { kindOf } from '../trading/bots/kinds';
import type { PublishedBot } from '../trading/copies';
import { tradingOf } from '../trading/current';
import { deedsOf } from './deeds';
import { feedOf } from './Feed';

/** Time that a bot may take to end. */
const ENDING_MS = MINUTE;
const STEP_MS = 2 * HOUR;
/** Investment in each copy. */
const SUM = new SafeDecimal(400);
const MOST_COPIES = 3;

const NAMES = ['Maya', 'Theo', 'Sofia', 'Jun', 'Priya'];
const REASONS = [
  'Starting small to see how it trades. I only use money that I can do without for a while.',
  "I like that it doesn't need me every day. Let's see how it does in a quiet market.",
  "I wanted some $COIN anyway, so I'm giving this a month.",
];
const QUESTIONS = [
  'What do you do when the price of $COIN leaves the range: wait, or stop?',
  "Does anybody run this next to a recurring buy? I'm wondering how to split my money.",
  'How many trades a day do you see? Mine was quiet over the weekend.',
];
const ANSWERS = [
  'I wait. It has come back twice so far, but nobody can promise that.',
  'About the same here. Quiet days are part of it.',
  'Good question. I keep half of my $COIN out of bots.',
  'I looked at the history first. It had a bad week in there too.',
];
const GAINS = ["Stopped it while I'm ahead. The fees were lower than I had feared."];
const LOSSES = ["Stopped it with a small loss. The range didn't fit this market, so that's on me."];

/** Keeps a bot's discussion going, on the exchange's clock: people copy it, tell why, ask, answer and stop. */
export function enliven(exchange: Exchange, published: PublishedBot): void {
  const trading = tradingOf(exchange);
  const feed = feedOf(exchange);
  const coin = published.bot.market.base.code;
  // Copies begun here, oldest first: `copy` adds at the end and `stop` takes from the front.
  const running: Bot[] = [];
  let step = 0;
  /** Number of times that all turns have come, so that people don't say the same each time. */
  const round = () => Math.floor(step / turns.length);
  // At step 9 the round is 1, so a list of three gives the text at (9 + 1) % 3 = 1. Only the
  // letters COIN are replaced: with BTC, `$COIN` becomes `$BTC`.
  const one = (texts: readonly string[]) => (texts[(step + round()) % texts.length] ?? '').replaceAll('COIN', coin);
  const someone = (turn = step) => personNamed(exchange, NAMES[turn % NAMES.length] ?? '');
  const tell = (copy: Bot, action: OrderFeedAction, content: string) => {
    // Both the copy and the action must match. Without such a deed nothing is written.
    const deed = deedsOf(published, trading.copies).find((each) => each.bot === copy && each.action === action);
    if (deed) feed.write({ author: copy.origin.userId, published, deed, content });
  };

  const copy = () => {
    const { origin, market } = published.bot;
    const kind = kindOf(origin.type);
    if (!kind || running.length === MOST_COPIES) return;
    const owner = someone();
    // The money must be there before the bot is created: 800 of the quote coin, twice the
    // investment.
    trading.payIn(owner.userId, { [market.quote.code]: SUM.mul(2).toString() });
    const settings = settingsOf(published, SUM, 0, trading.matching.price(market));
    const request = { ...settings, copy_type: OrderFollowType.copy_trade, copy_from: origin.id };
    const bot = trading.createBot(kind, owner, origin.type, request);
    running.push(bot);
    tell(bot, OrderFeedAction.open, one(REASONS));
  };
  const stop = () => {
    // The copy leaves the list even if it has already ended by itself, which frees its place.
    const bot = running.shift();
    if (!bot?.isRunning) return;
    bot.close({ reason: OrderClosedReason.userCancel, intoEarnCoin: true });
    // Waits because `tell` needs the closing deed. The profit is read after the wait too, so it
    // includes what closing has cost.
    exchange.clock.after(ENDING_MS, () => tell(bot, OrderFeedAction.close, one(bot.profit().lt(0) ? LOSSES : GAINS)));
  };
  const ask = () => feed.write({ author: someone().userId, published, content: one(QUESTIONS) });
  const answer = () => {
    const [latest] = feed.about(published);
    const { userId } = someone(step + 2);
    // The turn passes without an answer if this person wrote the post, so nobody answers
    // themselves.
    if (latest && !latest.isDeleted && latest.takesComments && latest.author !== userId) {
      feed.answer(latest, { author: userId, content: one(ANSWERS) });
      latest.likes.add(userId);
    }
  };

  // More copies begin than stop: in the end `MOST_COPIES` run, and can be ranked.
  const turns = [copy, answer, ask, copy, answer, answer, stop];
  // If no copy ends early, the number of copies goes 1, 2, 1 in the first round of seven turns and
  // 2, 3, 2 in the second. From the third round on, the second `copy` finds the list full and does
  // nothing.
  const goOn = () => {
    // No further turn is set once the bot has ended, so the talk stops for good.
    if (!published.bot.isRunning) return;
    // A turn can fail, for example when the sum is too small for a copy: then nothing happens.
    attempt(`people around ${published.name}`, () => turns[step % turns.length]?.());
    step += 1;
    exchange.clock.after(STEP_MS, goOn);
  };
  exchange.clock.after(STEP_MS, goOn);
}

/** Writes what people have said about a bot by the time when somebody first looks. */
export function beginTalk(exchange: Exchange, published: PublishedBot): void {
  const feed = feedOf(exchange);
  const coin = published.bot.market.base.code;
  const now = exchange.clock.now();
  // The id must read as a number, since it picks everything below. Id 7 gives the question at 7 %
  // 3 = 1, the asker at 7 % 5 = 2, and 1 + 7 % 3 = 2 answers.
  const place = Number(published.bot.origin.id);
  const textOf = (texts: readonly string[], turn: number) =>
    (texts[(place + turn) % texts.length] ?? '').replaceAll('COIN', coin);
  // Turns 0 to 3 give four different people because there are five names. With fewer than four,
  // somebody could answer their own question.
  const authorOf = (turn: number) => personNamed(exchange, NAMES[(place + turn) % NAMES.length] ?? '').userId;
  const post = feed.write({ author: authorOf(0), published, content: textOf(QUESTIONS, 0), at: now - 5 * HOUR });
  for (const turn of [1, 2, 3].slice(0, 1 + (place % 3))) {
    const author = authorOf(turn);
    // Turn 1 lies four hours back and turn 3 two hours, so the answers follow the question in
    // order.
    feed.answer(post, { author, content: textOf(ANSWERS, turn), at: now - (5 - turn) * HOUR });
    post.likes.add(author);
  }
}
