/*
 * Finds the bot that a user may read: somebody else's bot comes first if it is shown to everybody,
 * and otherwise the lookup falls to the user's own bots.
 */
import type { Account } from '../accounts';
import type { Exchange } from '../exchange';
import type { Bot } from '../trading/bots/Bot';
import { tradingOf } from '../trading/current';
import { expertsOf } from './Experts';

function isShown(exchange: Exchange, bot: Bot): boolean {
  // Once a bot is published, its hidden flag alone decides, whatever its owner's page or posts
  // show.
  const published = tradingOf(exchange).copies.byId(bot.origin.id);
  return published ? !published.isHidden : expertsOf(exchange).shows(bot);
}

/** A user's own bot, or one that its owner shows to everybody; any other is refused. */
export function readableBot(exchange: Exchange, { userId }: Account, id?: string, type?: string): Bot {
  const trading = tradingOf(exchange);
  const shown = trading
    .allBots()
    .find(
      (bot) =>
        bot.origin.id === id &&
        (!type || bot.origin.type === type) &&
        bot.origin.userId !== userId &&
        isShown(exchange, bot),
    );
  return shown ?? trading.botOf(userId, id, type);
}
