/*
 * Answers what a form asks before a bot exists: the limits and estimates for a described grid, the
 * usual slippage and recommended strategies. A check reads the grid from the request, divides the
 * investment into position, orders, fees and reserve, and derives the liquidation prices from the
 * outlook of the result. Strategies come from past prices instead, one for each risk. The trading
 * state is looked up at each request, and no bot is started here.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { GRID_TYPE, GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import type { WireTradeInfo } from '@/lib/trade/wireFuturesGrid';
import type { Service } from '../../../service';
import { tradingOf } from '../../current';
import type { Contract } from '../../futures/Contract';
import { priceText } from '../../tickers';
import { adviseGrid } from '../advice';
import type { BotDesk } from '../Bot';
import { divide, leastInvestment, withReserve } from '../contractGrid/contractLadder';
import { liquidationPrices } from '../contractGrid/outlook';
import { outlookOf } from '../contractGrid/prospects';
import { contractOf, mostInvestment, readLadder, readReserve } from '../contractGrid/readPlan';
import { type Body, decimal, inSteps, oneOf } from '../request';
import { written } from '../spotGrid/gridData';
import { gridYield } from '../tradesAlone';

/** Recommended limit for how far the first orders may move the price, as a fraction of it. */
export const USUAL_SLIPPAGE = '0.001';
const NOTHING = new SafeDecimal(0);
const PAGE = 10;
const RECOMMENDED = ['BTC.PERP', 'ETH.PERP', 'SOL.PERP', 'XRP.PERP', 'DOGE.PERP'];
/**
 * `days` goes to both the advice and the yield, so a grid and its promised return refer to the
 * same span.
 */
const RISKS = [
  { risk_type: 'conservative', days: 30, leverage: 2 },
  { risk_type: 'robust', days: 7, leverage: 3 },
  { risk_type: 'radical', days: 3, leverage: 5 },
];

/** Service with the checks that forms make before a futures grid exists. */
export const futuresGridChecks: Service = (routes, exchange) => {
  const grids = `${servicePath('tradingBotApiHost')}/future_grid_v4`;
  const access = { tokens: 'access' } as const;
  routes.post(`${grids}/check/`, ({ body }) => checkOf(tradingOf(exchange).desk, body), access);
  routes.get(`${grids}/recommend_slippage/`, () => ({ slippage: USUAL_SLIPPAGE }), access);

  const strategies = (query: Body) => {
    const { desk } = tradingOf(exchange);
    // The recommended list below passes no trend, so it relies on this default.
    const trend = oneOf(GridFuturesTrend, query.trend, GridFuturesTrend.long);
    return strategiesFor(desk, contractOf(desk, query), trend, tradingOf(exchange).second());
  };
  routes.get(`${grids}/ai_strategy/`, ({ query }) => strategies(query));
  // Strategies are sorted by yield, so the first of each coin is its best. The coins keep the
  // order of `RECOMMENDED`: a limit of 2 gives BTC and ETH. Without a limit all five fit on the
  // page.
  routes.get(
    `${grids}/recommend/ai_strategy/`,
    ({ query }) =>
      RECOMMENDED.flatMap((base) => strategies({ base, quote: 'USDT' }).slice(0, 1)).slice(
        0,
        Number(query.limit) || PAGE,
      ),
    access,
  );
};

/**
 * Recommends grids that would have earned money lately, the best first. A grid made for a longer time has less
 * leverage.
 */
function strategiesFor(desk: BotDesk, { mark, base, quote }: Contract, trend: GridFuturesTrend, now: number) {
  // Yield and drawdown are worked out without leverage and then multiplied by it. The drawdown
  // stops at 1, as no more than everything can be lost: 0.25 with leverage 5 would be 1.25 and is
  // told as 1.0000.
  return RISKS.map(({ risk_type, days, leverage }) => {
    const advice = adviseGrid(mark, now, days);
    const { high, low, rows, maxDrawDown } = advice;
    return {
      strategy_id: `${base}_${quote}_${trend}_${risk_type}`,
      risk_type,
      base,
      quote,
      trend,
      top: priceText(mark, high),
      bottom: priceText(mark, low),
      row: rows,
      grid_type: GRID_TYPE.geometric,
      leverage: String(leverage),
      annualized: (gridYield(desk, mark, advice, days) * leverage).toFixed(4),
      max_draw_down: Math.min(1, maxDrawDown * leverage).toFixed(4),
    };
  }).sort((one, other) => Number(other.annualized) - Number(one.annualized));
}

/** Figures of the bot that a form describes, as if it started at the price `open_price`. */
function checkOf(desk: BotDesk, body: Body): WireTradeInfo {
  const contract = contractOf(desk, body);
  const grid = readLadder(contract, body);
  // Counted in ticks, like the lines of the grid; it becomes a price again only for
  // `liquidationPrices`.
  const start = inSteps(contract.market, body, 'open_price') ?? desk.matching.price(contract.market);
  const keepsReserve = body.extra_margin === true;
  const investment = decimal(body, 'quote_investment');
  const { volume, position, orders, fees, reserve } = divide(grid, start, investment, keepsReserve);
  // Here `extra_margin` is a flag and the user's own amount has another field, which is ignored if
  // a reserve is kept.
  const own = keepsReserve ? NOTHING : readReserve(body, 'extra_margin_amount');
  // The reserve is already part of the investment, so only the user's own margin is added. If 200
  // of 1000 are kept as reserve, the outlook starts with 1000, while the extra margin is told as
  // 200.
  const outlook = outlookOf(contract, [{ ...grid, volume, start }], investment.add(own));
  const { up, down } = liquidationPrices(outlook, contract.market.tick.mul(start));
  // The limits are for the whole sum that a user enters. With a reserve they must include it, or
  // the smallest investment would leave too little to trade. A side without a liquidation price is
  // told as 0.
  return {
    min_investment: written(withReserve(leastInvestment(grid, start), keepsReserve)),
    max_investment: written(withReserve(mostInvestment(desk, grid), keepsReserve)),
    estimate_position_occupy_margin: written(position),
    estimate_order_occupy_margin: written(orders),
    estimate_fee: written(fees),
    estimate_extra_margin: written(reserve.add(own)),
    estimate_liquidation_price_up: String(up ?? 0),
    estimate_liquidation_price_down: String(down ?? 0),
    slippage: USUAL_SLIPPAGE,
  };
}
