import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Service } from '../../service';
import type { Trading } from '../trading';
import type { Bot, BotDesk, BotOrigin } from './Bot';
import type { Body } from './request';

/** A type of bot, as it joins the exchange. Requests about a single bot are answered by the bot itself. */
export interface BotKind {
  readonly types: readonly ExchangeOrderType[];
  /** Reads a create request and starts the bot, or refuses the request with its error. */
  create(desk: BotDesk, origin: BotOrigin, request: Body): Bot;
  /** Services that the forms of this type ask before there is a bot. */
  readonly services: readonly Service[];
  /** A create request that suits the current market, for accounts that are given bots. */
  example(trading: Trading, pair: { base: string; quote: string }, type: ExchangeOrderType): Example;
}

export interface Example {
  readonly request: Body;
  /** Coins that the request needs, as decimal texts. */
  readonly coins: Readonly<Record<string, string>>;
}
