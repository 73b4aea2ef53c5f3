/*
 * Works out the figures that a form shows before a hedge grid starts. The halves asked for are
 * read and divided into position, orders and fees, then put into one outlook, because they share
 * their margin and so their liquidation prices depend on each other. When the form is for a half
 * that joins an earlier bot, that bot's money and legs are counted in as well.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import type { WireHedgeHalfInfo, WireHedgeTradeInfo } from '@/lib/trade/wireFuturesGrid';
import type { Service } from '../../../service';
import { tradingOf } from '../../current';
import type { BotDesk } from '../Bot';
import { divide, leastInvestment } from '../contractGrid/contractLadder';
import { liquidationPrices } from '../contractGrid/outlook';
import { outlookOf } from '../contractGrid/prospects';
import { readReserve } from '../contractGrid/readPlan';
import { type Body, decimal, inSteps } from '../request';
import { written } from '../spotGrid/gridData';
import { earlierBot, mostFor, readHalves } from './readHalves';

/** Service with the check that forms make before a hedge grid, or another half of one, exists. */
export const hedgeGridChecks: Service = (routes, exchange) => {
  const path = `${servicePath('tradingBotApiHost')}/future_hedge_grid/check/`;
  routes.post(path, ({ account, body }) => checkOf(tradingOf(exchange).desk, account.userId, body), {
    tokens: 'access',
  });
};

function checkOf(desk: BotDesk, userId: string, body: Body): WireHedgeTradeInfo {
  const halves = readHalves(desk, body).map(({ trend, body: asked, grid }) => {
    // Without an open price of its own, a half is worked out at the present market price.
    const start = inSteps(grid.contract.market, asked, 'open_price') ?? desk.matching.price(grid.contract.market);
    const investment = decimal(asked, 'quote_investment');
    return { trend, grid, start, investment, division: divide(grid, start, investment, false) };
  });
  const bot = earlierBot(desk, userId, body);
  const extraMargin = readReserve(body, 'extra_margin_amount');
  // The shared margin is the starting value and so counts once, not once for each half: 200 + 1000
  // + 800 gives 2000.
  const money = halves.reduce((sum, { investment }) => sum.add(investment), extraMargin);
  const contract = halves[0]?.grid.contract;
  const plans = halves.map(({ grid, start, division: { volume } }) => ({ ...grid, start, volume }));
  // A form without a readable half gets an empty answer, as there is no contract to work with.
  if (!contract) return {};
  const opened = outlookOf(contract, plans, money);
  const before = bot?.outlook();
  // Money and legs must be joined together. With the new half alone, the prices would leave out
  // both the margin and the positions that the bot already has.
  const outlook = before
    ? { ...opened, money: opened.money.add(before.money), legs: [...before.legs, ...opened.legs] }
    : opened;
  // A contract was found, so there is a first plan, and the 0 only satisfies the type.
  const prices = liquidationPrices(outlook, contract.market.tick.mul(plans[0]?.start ?? 0));
  // A falling price endangers the long half and a rising one the short half, so each is told one
  // side of the shared result. Where that side has no liquidation price, the answer is 0.
  const infoOf = (wanted: string): WireHedgeHalfInfo | undefined => {
    const half = halves.find(({ trend }) => trend === wanted);
    if (!half) return undefined;
    const { grid, start, division } = half;
    return {
      min_investment: written(leastInvestment(grid, start)),
      max_investment: written(mostFor(desk, grid, bot)),
      estimate_liquidation_price: String((wanted === GridFuturesTrend.long ? prices.down : prices.up) ?? 0),
      estimate_position_occupy_margin: written(division.position),
      estimate_order_occupy_margin: written(division.orders),
      estimate_fee: written(division.fees),
    };
  };
  const [long, short] = [infoOf(GridFuturesTrend.long), infoOf(GridFuturesTrend.short)];
  // A half that wasn't asked for is left out altogether instead of being sent empty.
  return { ...(long && { long }), ...(short && { short }), estimate_extra_margin: written(extraMargin) };
}
