import { servicePath } from '@/lib/common/wireHosts';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Call, Refusal, type Service } from '../service';
import { adviseGrid } from '../trading/bots/advice';
import { tradingOf } from '../trading/current';
import type { Market } from '../trading/markets';
import { priceText } from '../trading/tickers';

const UNKNOWN_SYMBOL = -100;
const PERIODS = [7, 30];
const USUAL_PERIOD = 7;
const LISTED = 20;

/** Parameters that would have earned lately, for one pair and for the most traded ones. */
export const botAdvice: Service = (routes, exchange) => {
  const trade = servicePath('tradeServiceHost');
  const botApi = servicePath('tradingBotApiHost');
  const trading = () => tradingOf(exchange);
  const advise = (market: Market, days = USUAL_PERIOD) => adviseGrid(market, trading().second(), days);

  const forPair = (asked: Call['body']) => {
    const market = trading().market(`${asked.base}/${asked.quote}`);
    if (!market) throw new Refusal(UNKNOWN_SYMBOL, `${asked.base}/${asked.quote} isn't traded here`);
    const { high, low, rows, annualized, maxDrawDown } = advise(market);
    return {
      strategy_id: `${market.base.code}_${market.quote.code}_${USUAL_PERIOD}`,
      base: market.base.code,
      quote: market.quote.code,
      high: priceText(market, high),
      low: priceText(market, low),
      grid_count: rows,
      annualized: annualized.toFixed(4),
      max_draw_down: maxDrawDown.toFixed(4),
      options: PERIODS.map((period) => {
        const { annualized: yearly, volatility } = advise(market, period);
        return { period, annualized: yearly.toFixed(4), volatility: volatility.toFixed(4) };
      }),
    };
  };
  routes.get(`${botApi}/grid_v5/ai_strategy/`, ({ query }) => forPair(query));
  routes.post(`${trade}/ai/strategy`, ({ body }) => forPair(body));

  const mostTraded = () =>
    trading()
      .markets.filter(({ quote, base }) => quote.code === 'USDT' && base.dailyStep > 0.01)
      .toSorted((one, other) => other.base.turnover - one.base.turnover)
      .slice(0, LISTED)
      .map((market) => {
        const { annualized, volatility } = advise(market);
        return {
          exchange: ExchangeID.VURUDUZ2,
          base: market.base.code,
          quote: market.quote.code,
          picked: Math.round(market.base.turnover / 250_000),
          volume_to: trading().ticker(market).quoteVolume,
          annualized: annualized.toFixed(4),
          volatility: volatility.toFixed(4),
        };
      });
  for (const list of ['most_volume', 'batch_most_volume', 'get_strategy', 'mainstream_follow_square']) {
    routes.post(`${trade}/ai/${list}`, mostTraded);
  }
  routes.post(`${trade}/ai/stable_follow_square`, () =>
    mostTraded().toSorted((one, other) => Number(one.volatility) - Number(other.volatility)),
  );
  // No pair is offered with borrowed money.
  routes.get(`${botApi}/leverage_grid/pair_config`, () => ({}));
};
