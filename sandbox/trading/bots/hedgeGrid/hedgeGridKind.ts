/*
 * Turns a request into a new hedge grid bot or adds the requested halves to one that already runs,
 * and builds an example request. The halves and the earlier bot are read first, conflicts between
 * them are refused next, and the sum of the investments is checked before a bot is made or
 * changed.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { Refusal } from '../../../service';
import { BAD_AMOUNT, UNKNOWN_BOT } from '../Bot';
import type { BotKind } from '../BotKind';
import { contractExample } from '../contractGrid/contractExample';
import { readContractPlan, readReserve } from '../contractGrid/readPlan';
import { refuseMaintenance } from '../newBot';
import { decimal } from '../request';
import { written } from '../spotGrid/gridData';
import { readStop } from '../spotGrid/spotPlan';
import { HedgeGrid } from './HedgeGrid';
import { hedgeGridChecks } from './hedgeGridChecks';
import { earlierBot, mostFor, readHalves } from './readHalves';

/** Hedge grids: bots that hold a long and a short position in one contract. */
export const hedgeGridKind: BotKind = {
  types: [ExchangeOrderType.gridV4FuturesHedgeGrid],
  services: [hedgeGridChecks],
  create(desk, origin, request) {
    const bot = earlierBot(desk, origin.userId, request);
    const halves = readHalves(desk, request);
    // The first half can stand for all of them below, as readHalves returns at least one and they
    // share a contract.
    const [{ grid }] = halves;
    refuseMaintenance(grid.contract.market, request);
    // One clash refuses the whole request: a bot with a running long half can't take long and
    // short together, even though its short side is free.
    const taken = halves.find(({ trend }) => bot?.running.some((half) => half.trend === trend));
    if (taken) throw new Refusal(UNKNOWN_BOT, `The bot has a ${taken.trend} grid already`);
    if (bot && bot.contract !== grid.contract) throw new Refusal(UNKNOWN_BOT, `The bot trades ${bot.contract.symbol}`);
    const plans = halves.map(({ trend, body, grid: ladder }) => {
      const investment = decimal(body, 'quote_investment');
      return { trend, investment, plan: readContractPlan(desk, ladder, investment, body) };
    });
    // The limit holds for the sum, not for each half: where 400 is left, two halves of 250 are
    // refused.
    const sum = SafeDecimal.sum(plans.map(({ investment }) => investment));
    const most = mostFor(desk, grid, bot);
    if (sum.gt(most))
      throw new Refusal(BAD_AMOUNT, `Both grids together can have ${written(most)} ${grid.contract.quote}`);
    const extraMargin = readReserve(request, 'extra_margin');
    const stops = { profitStop: readStop(request, 'profit_stop'), lossStop: readStop(request, 'loss_stop') };
    if (!bot) return new HedgeGrid(desk, origin, grid.contract, plans, extraMargin, stops);
    bot.add(plans, extraMargin, stops);
    return bot;
  },
  example(trading, pair) {
    const { request, sum } = contractExample(trading, pair);
    const half = { ...request, quote_investment: sum };
    // Two halves and the margin each take the sum, hence three times the coins: 150 for a sum of
    // 50.
    return {
      request: { long: half, short: half, extra_margin: sum, ignore_state: true },
      coins: { [request.quote]: new SafeDecimal(sum).mul(3).toString() },
    };
  },
};
