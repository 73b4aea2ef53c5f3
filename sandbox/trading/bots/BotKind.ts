import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Service } from '../../service';
import type { Trading } from '../trading';
import type { Bot, BotDesk, BotOrigin } from './Bot';
import type { Body } from './request';

/** How a kind of bot joins the exchange. What can be done with one of its bots, the bot itself tells. */
export interface BotKind {
  readonly types: readonly ExchangeOrderType[];
  /** Reads a create request and begins, or refuses it with what is wrong. */
  create(desk: BotDesk, origin: BotOrigin, request: Body): Bot;
  /** What its forms ask before there is a bot. */
  readonly services: readonly Service[];
  /** A create request that suits the market as it is: for accounts that are given bots. */
  example(trading: Trading, pair: { base: string; quote: string }, type: ExchangeOrderType): Example;
}

export interface Example {
  readonly request: Body;
  /** The coins that it needs, in decimal texts. */
  readonly coins: Readonly<Record<string, string>>;
}
