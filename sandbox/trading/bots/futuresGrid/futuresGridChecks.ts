import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import type { WireTradeInfo } from '@/lib/trade/wireFuturesGrid';
import type { Service } from '../../../service';
import { tradingOf } from '../../current';
import type { BotDesk } from '../Bot';
import { divide, leastInvestment, withReserve } from '../contractGrid/contractLadder';
import { liquidationPrices } from '../contractGrid/outlook';
import { outlookOf } from '../contractGrid/prospects';
import { contractOf, mostInvestment, readLadder } from '../contractGrid/readPlan';
import { type Body, decimal, inSteps } from '../request';
import { written } from '../spotGrid/gridData';

/** How far first orders should move the price at most, as a part of it. */
export const USUAL_SLIPPAGE = '0.001';
const NOTHING = new SafeDecimal(0);

/** What forms of futures grids ask before there is a bot. */
export const futuresGridChecks: Service = (routes, exchange) => {
  const grids = `${servicePath('tradingBotApiHost')}/future_grid_v4`;
  const access = { tokens: 'access' } as const;
  routes.post(`${grids}/check/`, ({ body }) => checkOf(tradingOf(exchange).desk, body), access);
  routes.get(`${grids}/recommend_slippage/`, () => ({ slippage: USUAL_SLIPPAGE }), access);
};

/** What the bot would be, if it began at the price that is named. */
function checkOf(desk: BotDesk, body: Body): WireTradeInfo {
  const contract = contractOf(desk, body);
  const grid = readLadder(contract, body);
  const start = inSteps(contract.market, body, 'open_price') ?? desk.matching.price(contract.market);
  const keepsReserve = body.extra_margin === true;
  const investment = decimal(body, 'quote_investment');
  const { volume, position, orders, fees, reserve } = divide(grid, start, investment, keepsReserve);
  const own = keepsReserve ? NOTHING : decimal(body, 'extra_margin_amount');
  const outlook = outlookOf(contract, [{ ...grid, volume, start }], investment.add(own));
  const { up, down } = liquidationPrices(outlook, contract.market.tick.mul(start));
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
