import { DAY } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { LEVERAGED_TOKEN_PATHS, MERGE_BEFORE, type WireMerge } from '@/lib/trade/wireLeveragedTokens';
import { OrderClosedReason, OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { Clock } from '../clock';
import { CommandRefused } from '../exchange';
import { textField, wholeNumber } from '../fields';
import { Refusal, type Service } from '../service';
import { tradingOf } from '../trading/current';
import { isLeveraged, type LeveragedMarket, tokenRecord } from '../trading/leveraged/tokens';
import type { Trading } from '../trading/trading';

const UNKNOWN_TOKEN = -100;
const DONE = 'MERGE_AFTER';

/** Contents of the baskets of leveraged tokens, and the merges of these tokens. */
export const leveragedTokens: Service = (routes, exchange) => {
  const trading = () => tradingOf(exchange);
  const merges = new WeakMap<LeveragedMarket, WireMerge[]>();
  const find = (symbol: string): LeveragedMarket | undefined => {
    const market = trading().market(symbol);
    return market && isLeveraged(market) ? market : undefined;
  };

  routes.post(servicePath('tradeRPCHost') + LEVERAGED_TOKEN_PATHS.information, ({ body }) => {
    const market = find(`${body.base}/${body.quote}`);
    if (!market) throw new Refusal(UNKNOWN_TOKEN, 'There is no such token');
    return tokenRecord(market, trading().second());
  });

  routes.get(servicePath('publicApiHost') + LEVERAGED_TOKEN_PATHS.merges, ({ query }) => {
    const market = find((query.symbol ?? '').replace('_', '/'));
    return market ? (merges.get(market) ?? []) : [];
  });

  /** `{token, multiplier}` announces a merge for tomorrow; `{token}` carries it out. */
  exchange.command('merge', (body) => {
    const market = find(`${textField(body, 'token')}/USDT`);
    if (!market) throw new CommandRefused('There is no such leveraged token');
    const known = merges.get(market) ?? [];
    if (body.multiplier !== undefined) {
      const multiplier = wholeNumber(body, 'multiplier', 2);
      const merge = { merge_time: exchange.clock.now() + DAY, multiplier, type: MERGE_BEFORE };
      merges.set(market, [...known, merge]);
      return merge;
    }
    const next = known.at(-1);
    if (next?.type !== MERGE_BEFORE) throw new CommandRefused('No merge is announced');
    endBots(trading(), market, exchange.clock);
    carryOut(trading(), market, next.multiplier);
    const done = { ...next, merge_time: exchange.clock.now(), type: DONE };
    merges.set(market, [...known.slice(0, -1), done]);
    return done;
  });
};

/** Time in milliseconds that most bots take to end; some need several of these moments. */
const MOMENT = 1000;
const MOST_MOMENTS = 10;

/**
 * Ends the bots of a token in a second before its merge, so that their coins and their worth are told at the same
 * price.
 */
function endBots(trading: Trading, market: LeveragedMarket, clock: Clock): void {
  const bots = trading
    .allBots()
    .filter(({ status, markets }) => status === OrderExternalStatus.open && markets.includes(market));
  for (const bot of bots) bot.close({ reason: OrderClosedReason.leveragedTokenSplit });
  clock.advance(MOMENT);
  for (let moment = 1; moment < MOST_MOMENTS && bots.some(({ isRunning }) => isRunning); moment++)
    clock.advance(MOMENT);
}

/** Merges a token. Its orders are canceled first: nothing that was set at the old price may meet the new one. */
function carryOut(trading: Trading, market: LeveragedMarket, multiplier: number): void {
  const { matching, ledger } = trading;
  matching.cancelAll(market);
  ledger.merge(market.base.code, multiplier);
  market.course.merge(multiplier, trading.second());
  matching.reprice(market);
}
