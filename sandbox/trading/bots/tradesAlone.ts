import { DAY, HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { Clock } from '../../clock';
import { Ledger } from '../ledger';
import type { Market } from '../markets';
import { HOUSE, Matching } from '../matching';
import type { GridAdvice } from './advice';
import type { Bot, BotDesk } from './Bot';
import type { BotKind } from './BotKind';
import { gridKind } from './grid/gridKind';
import { infinityGridKind } from './infinityGrid/infinityGridKind';
import type { Body } from './request';

const YEAR = 365;
const OWNER = 'tester';
const PLENTY = new SafeDecimal('1e12');
/** Investment of the tested bot, in US dollars. */
const INVESTMENT = 5000;

/**
 * Runs a bot through the past days, at the prices of that time. It has its own order book and coins, so nothing in the
 * exchange changes.
 */
function relive(desk: BotDesk, market: Market, days: number, begin: (past: BotDesk) => Bot): number {
  const clock = new Clock();
  clock.advance(desk.clock.now() - clock.now());
  const ledger = new Ledger();
  for (const owner of [OWNER, HOUSE]) {
    for (const { code } of [market.base, market.quote]) ledger.handOut(owner, code, PLENTY);
  }
  const matching = new Matching(clock, ledger, [market], []);
  const past = { ...desk, clock, ledger, matching, marketOf: () => market, leaderOf: () => undefined, changed() {} };
  let bot: Bot | undefined;
  clock.relive(days * DAY, () => {
    bot = begin(past);
  });
  const { profit, investment } = bot?.history().at(-1) ?? {};
  clock.reset();
  return new SafeDecimal(profit).div(investment ?? 1).toNumber();
}

/**
 * Answers of `earnedSince`, as working them out takes a moment and long lists need many. Each is valid for an hour, or
 * until a command changes the market's price.
 */
const known = new WeakMap<Market, Map<string, number>>();

/**
 * Profit that the complete trades of such a bot would have made in this number of days, as a fraction of its
 * investment. Gains and losses of the coins themselves aren't part of it.
 */
function earnedSince(
  days: number,
  desk: BotDesk,
  market: Market,
  { kind, type, request }: { kind: Pick<BotKind, 'create'>; type: ExchangeOrderType; request: Body },
): number {
  const answers = known.get(market) ?? new Map<string, number>();
  known.set(market, answers);
  const hour = Math.floor(desk.clock.now() / HOUR);
  const question = JSON.stringify([days, hour, market.feed.changes, type, request]);
  const answer =
    answers.get(question) ??
    relive(desk, market, days, (past) => {
      const origin = { id: 'tested', userId: OWNER, keyId: '', type, note: '', copyType: '', copyFrom: '' };
      return kind.create(past, origin, { ...request, ignore_state: true });
    });
  answers.set(question, answer);
  return answer;
}

const investmentIn = ({ quote }: Market): string => String(INVESTMENT / quote.price);

/** Profit of a grid over the past days, as a yearly rate. */
export function gridYield(desk: BotDesk, market: Market, { high, low, rows }: GridAdvice, days: number): number {
  const request = {
    top: market.tick.mul(high).toString(),
    bottom: market.tick.mul(low).toString(),
    row: rows,
    grid_type: GRID_TYPE.geometric,
    quote_total_investment: investmentIn(market),
  };
  return (earnedSince(days, desk, market, { kind: gridKind, type: ExchangeOrderType.gridV4, request }) * YEAR) / days;
}

/** Profit of an infinity grid over the whole period. */
export function infinityYield(desk: BotDesk, market: Market, { low }: GridAdvice, rate: string, days: number): number {
  const request = { bottom: market.tick.mul(low).toString(), rate, invest: investmentIn(market) };
  return earnedSince(days, desk, market, { kind: infinityGridKind, type: ExchangeOrderType.ig, request });
}
