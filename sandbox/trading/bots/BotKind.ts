import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Service } from '../../service';
import type { Trading } from '../trading';
import type { Bot, BotDesk, BotOrigin } from './Bot';
import type { Body } from './request';

/**
 * Type of bot: how the exchange creates such bots, and the services that it offers for them. Requests about a single
 * bot are answered by the bot itself.
 */
export interface BotKind {
  readonly types: readonly ExchangeOrderType[];
  /** Reads a create request and starts the bot, or refuses the request with its error. */
  create(desk: BotDesk, origin: BotOrigin, request: Body): Bot;
  /** Services that forms use before a bot of this type exists. */
  readonly services: readonly Service[];
  /** Create request that suits the current market, for test accounts that get bots with a past. */
  example(trading: Trading, pair: { base: string; quote: string }, type: ExchangeOrderType): Example;
}

export interface Example {
  readonly request: Body;
  /** Coins that the request needs, as decimal texts. */
  readonly coins: Readonly<Record<string, string>>;
}
