/*
 * Puts operations on grid bots at two services, of which one answers for a given bot. An operation
 * is registered under both paths; at a call the bot is found, checked to be the caller's, and its
 * type decides which of the two runs the operation. The other one refuses.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Exchange } from '../exchange';
import { type Call, Refusal, type Routes } from '../service';
import { GridBot } from '../trading/bots/GridBot';
import { tradingOf } from '../trading/current';

export const UNKNOWN_BOT = -1;

export type Operation = (bot: GridBot, call: Call) => unknown;

const { gridV4, gridV5 } = ExchangeOrderType;

/** Bots of these types have the operation at the newer service, all others at the older one. */
export type Home = readonly string[];
export const V5: Home = [gridV5];
export const V4_AND_V5: Home = [gridV4, gridV5];
export const OLD_SERVICE: Home = [];

/** The caller's own grid. */
export function findGrid(exchange: Exchange, { account }: Call, id = '', type?: string): GridBot {
  // An unknown id, someone else's bot, another type and a bot that isn't a grid all get the same
  // refusal, so the answer doesn't reveal that a bot of another user exists.
  const bot = tradingOf(exchange).bot(id);
  const isOwn = bot?.origin.userId === account.userId && (!type || bot.origin.type === type);
  if (!(bot instanceof GridBot) || !isOwn) throw new Refusal(UNKNOWN_BOT, `There is no bot ${id}`);
  return bot;
}

/** Puts an operation on one grid where its type has it. */
export const gridCalls =
  (routes: Routes, exchange: Exchange) =>
  (method: 'get' | 'post', name: string, home: Home, run: Operation): void => {
    // With home `V5`, a `gridV4` bot isn't in the list: the route made with false runs the
    // operation, and the one made with true refuses.
    const at = (isNewer: boolean) => (call: Call) => {
      const bot = findGrid(exchange, call, call.params.id, call.params.type);
      if (home.includes(bot.origin.type) === isNewer) return run(bot, call);
      throw new Refusal(UNKNOWN_BOT, `${bot.origin.type} bots have ${name || 'their detail'} at the other service`);
    };
    // An empty name leads to the bot itself, `/:type/:id/`, without a doubled slash.
    const path = `/:type/:id/${name ? `${name}/` : ''}`;
    routes[method](`${servicePath('tradeServiceHost')}/orders${path}`, at(false), { tokens: 'access' });
    routes[method](servicePath('tradingBotApiHost') + path, at(true), { tokens: 'access' });
  };
