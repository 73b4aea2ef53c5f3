/*
 * Answers requests of martingale forms: proposed settings for one pair or many, the least
 * investment for a round, and the signals that can start a bot. Settings come from one volatility
 * figure per market, which fixed factors per risk level turn into price steps and profit goals.
 * The least investment joins the minimum costs of the markets with the size of a whole round.
 * Nothing is stored between requests.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import type { WireMartingaleAdvice, WirePairAdvice, WireStartSignal } from '@/lib/trade/wireAdvice';
import { MartingalePriceScaleType } from '@/lib/trade/wireBotSettings';
import { ORDER_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import { isRecord, textField } from '../fields';
import type { Service } from '../service';
import { adviseGrid } from '../trading/bots/advice';
import { type Body, decimal, text } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import type { Market } from '../trading/markets';

const DAYS = 7;
/** Factor on the smallest investment, as the price moves while the user thinks. */
const MARGIN = '1.05';

/**
 * Proposals by risk: with more risk, the orders are closer together and grow faster. `reach` is the price change that
 * they cover, as a multiple of a usual day's.
 */
const TASTES = [
  { type: 'conservative', name: 'Conservative', reach: 6, safety_orders: 8, volume_scale: '1.2', profit: 0.4 },
  { type: 'moderate', name: 'Moderate', reach: 4, safety_orders: 7, volume_scale: '1.5', profit: 0.3 },
  { type: 'aggressive', name: 'Aggressive', reach: 2.5, safety_orders: 6, volume_scale: '1.8', profit: 0.25 },
] as const;

/**
 * `signal_param` is JSON text inside the answer, not a nested object, and each of its values is a
 * list, even with one entry.
 */
const rsi = (period: number, level: number): WireStartSignal => ({
  signal_type: `rsi_${period}`,
  signal_param: JSON.stringify({ interval: ['15m'], period: [period], level: [level] }),
  lang: {
    title: `RSI-${period}`,
    description: `The bot begins when the relative strength index of ${period} candles falls below ${level}.`,
    interval: 'Candle',
    period: 'Length',
    level: 'RSI below',
  },
});
const SIGNALS = [rsi(7, 30), rsi(14, 30)];

/** Answers to what martingale forms ask before a bot is made. */
export const martingaleAdvice: Service = (routes, exchange) => {
  const trade = servicePath('tradeServiceHost');
  const trading = () => tradingOf(exchange);

  const marketOf = (pair: Body) => tradingOf(exchange).marketOf(pair);

  function adviceFor(market: Market): WireMartingaleAdvice[] {
    const { volatility } = adviseGrid(market, trading().second(), DAYS);
    // `reach` and `profit` are taken out here because they only feed the formulas; the rest of the
    // taste goes into the answer as it is.
    return TASTES.map(({ reach, profit, ...taste }) => {
      // Spreads the whole reach evenly over the safety orders, then keeps the step from 0.003 to
      // 0.15. With a volatility of 0.04, the conservative taste gives 0.04 * 6 / 8 = 0.03, sent as
      // "0.0300".
      const step = Math.min(0.15, Math.max(0.003, (volatility * reach) / taste.safety_orders));
      return {
        ...taste,
        price_scale_type: MartingalePriceScaleType.percentage,
        price_scale_param: step.toFixed(4),
        take_profit_ratio: Math.max(0.002, volatility * profit).toFixed(4),
      };
    });
  }

  routes.get(trade + ORDER_SERVICE_PATHS.martingaleAdvice, ({ query }) => adviceFor(marketOf(query)));
  routes.post(trade + ORDER_SERVICE_PATHS.martingaleAdviceForMany, ({ body }): WirePairAdvice[] => {
    // A missing list counts as empty, and entries that aren't records are dropped, so the answer
    // can be shorter than what was sent.
    const pairs = Array.isArray(body.symbols) ? body.symbols.filter(isRecord) : [];
    return pairs
      .map(marketOf)
      .map((market) => ({ base: market.base.code, quote: market.quote.code, strategies: adviceFor(market) }));
  });

  routes.post(trade + ORDER_SERVICE_PATHS.martingaleLeast, ({ body }) => {
    const bases = Array.isArray(body.base_list) ? body.base_list : [];
    // Dearest first, so that the slice below keeps the costliest markets and the sum suffices
    // whichever of the pairs are active together.
    const leastOrders = bases.map((base) => marketOf({ base, quote: body.quote }).minCost).sort((a, b) => b - a);
    // A missing, zero or unreadable limit means all bases. With costs of 10, 5 and 1 and a limit
    // of 2, the sum is 15.
    const active = leastOrders.slice(0, Number(body.max_active_coins) || bases.length);
    const each = SafeDecimal.sum(active);
    // Rounded up, since rounding down could give a sum below the minimum. With 15 per round and 8
    // shares: 15 * 8 * 1.05 = 126.00.
    return { min_investment: each.mul(sharesOf(body)).mul(MARGIN).toFixed(2, SafeDecimal.ROUND_UP) };
  });

  routes.get(trade + ORDER_SERVICE_PATHS.startSignals, ({ query }) => {
    marketOf({ base: textField(query, 'base'), quote: textField(query, 'quote') });
    // Without a `signal_type` all signals are listed; an unknown one gives an empty list.
    return { signals: SIGNALS.filter(({ signal_type }) => !query.signal_type || signal_type === query.signal_type) };
  });
};

/** Size of a whole round as a multiple of its smallest order. */
function sharesOf(body: Readonly<Record<string, unknown>>): SafeDecimal {
  // Custom scales list the shares of the orders themselves, so they are added up and
  // `volume_scale` isn't read.
  if (body.price_scale_type === MartingalePriceScaleType.custom) {
    const { data } = JSON.parse(text(body, 'price_scale_param') || '{"data":[]}') as { data: { shares: string }[] };
    return SafeDecimal.sum(data.map(({ shares }) => shares));
  }
  const scale = decimal(body, 'volume_scale');
  let order = new SafeDecimal(1);
  let sum = order;
  // The first safety order is as large as the base order, and growth starts after it: the sum is
  // taken before `order` is scaled. Three safety orders at a scale of 2 give 1 + 1 + 2 + 4 = 8.
  for (let left = decimal(body, 'safety_orders').toNumber(); left > 0; left -= 1) {
    sum = sum.add(order);
    order = order.mul(scale);
  }
  return sum;
}
