/*
 * Proposes settings for grid bots from recent prices and estimates what they would have earned.
 * Nothing is stored: each request finds its market, has advice worked out up to the current
 * second, and mostly runs a yield test over the same days before the numbers become text. The same
 * steps serve a single pair and the lists of the most traded markets. Two smaller answers, the
 * share of falling hours and the volatility ranking, need no yield test.
 */
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { Call, Service } from '../service';
import { adviseGrid, backTest } from '../trading/bots/advice';
import type { Body } from '../trading/bots/request';
import { gridYield, infinityYield } from '../trading/bots/tradesAlone';
import { candles } from '../trading/candles';
import { tradingOf } from '../trading/current';
import type { Market } from '../trading/markets';
import { priceText } from '../trading/tickers';

/**
 * Days that the options of each pair look back.
 */
const PERIODS = [7, 30];
const HALF_YEAR = 180;
/** Pairs whose grids are made to be left alone for months. */
const LONG_RUNNERS = ['ETH/BTC'];
const USUAL_PERIOD = 7;
const MONTH = 30;
const LISTED = 20;
/** Profit of each step that forms propose for an infinity grid. */
const INFINITY_RATE = '0.006';

/** Parameters of bots that would have earned lately, for one pair and for the most traded ones. */
export const botAdvice: Service = (routes, exchange) => {
  const trade = servicePath('tradeServiceHost');
  const botApi = servicePath('tradingBotApiHost');
  const trading = () => tradingOf(exchange);
  // Advice without the yield test, for callers that need just the price range or the volatility.
  const advise = (market: Market, days = USUAL_PERIOD) => adviseGrid(market, trading().second(), days);
  /** Advice in the form that answers have, with the profit that the trades alone would have made. */
  const adviseTested = (market: Market, days = USUAL_PERIOD) => {
    const advice = advise(market, days);
    // The test gets the same market, advice and days, so the yield belongs to exactly the range
    // that is proposed. It is already text from here on.
    return { ...advice, annualized: gridYield(trading().desk, market, advice, days).toFixed(4) };
  };

  const marketOf = (pair: Body) => tradingOf(exchange).marketOf(pair);

  const forPair = (asked: Call['body']) => {
    const market = marketOf(asked);
    // The fields at the top come from the usual seven days. The options work out each period
    // again, so the first of them repeats these figures.
    const { high, low, rows, annualized, maxDrawDown } = adviseTested(market);
    return {
      strategy_id: `${market.base.code}_${market.quote.code}_${USUAL_PERIOD}`,
      base: market.base.code,
      quote: market.quote.code,
      high: priceText(market, high),
      low: priceText(market, low),
      grid_count: rows,
      annualized,
      max_draw_down: maxDrawDown.toFixed(4),
      options: (LONG_RUNNERS.includes(market.symbol) ? [...PERIODS, HALF_YEAR] : PERIODS).map((period) => {
        // ETH/BTC is tested over 7, 30 and 180 days, other pairs over 7 and 30.
        const advice = adviseTested(market, period);
        return {
          period,
          high: priceText(market, advice.high),
          low: priceText(market, advice.low),
          grid_count: advice.rows,
          annualized: advice.annualized,
          volatility: advice.volatility.toFixed(4),
          max_draw_down: advice.maxDrawDown.toFixed(4),
        };
      }),
    };
  };
  routes.get(`${botApi}/grid_v5/ai_strategy/`, ({ query }) => forPair(query));
  routes.post(`${trade}/ai/strategy`, ({ body }) => forPair(body));

  routes.post(`${trade}/ai/unlimited_strategy`, ({ body }) => {
    const market = marketOf(body);
    // The range and the test both cover 30 days. Only the lower price is sent, as an infinity grid
    // has no upper one.
    const advice = advise(market, MONTH);
    const reward = infinityYield(trading().desk, market, advice, INFINITY_RATE, MONTH);
    return { low: priceText(market, advice.low), reward: reward.toFixed(4) };
  });
  routes.post(`${trade}/ai/aip_back_test`, ({ body }) => backTest(marketOf(body), trading().second()));
  routes.get(`${trade}/order/grid_pro/bearish_ratio`, ({ query }) => {
    // "btc_usdt" becomes BTC and USDT.
    const [base, quote] = (query.pair ?? '').toUpperCase().split('_');
    const now = trading().second();
    // Seven days of 86,400 seconds each, so about 168 hourly candles.
    const hours = candles(marketOf({ base, quote }), '1h', { from: now - USUAL_PERIOD * DAY_IN_SECONDS, to: now, now });
    // An hour that closes where it opened doesn't count as falling. 63 falling hours out of 168
    // give "0.3750".
    return { bearish_ratio: (hours.filter(({ open, close }) => close < open).length / hours.length).toFixed(4) };
  });

  // Leaves out coins whose `dailyStep` is 0.01 or less, then takes the 20 with the highest
  // turnover. Filtering makes a new array, so sorting doesn't disturb the order of the shared
  // markets.
  const largeMarkets = () =>
    trading()
      .markets.filter(({ quote, base }) => quote.code === 'USDT' && base.dailyStep > 0.01)
      .sort((one, other) => other.base.turnover - one.base.turnover)
      .slice(0, LISTED);
  const mostTraded = () =>
    largeMarkets().map((market) => {
      const { annualized, volatility } = adviseTested(market);
      return {
        exchange: ExchangeID.VURUDUZ2,
        base: market.base.code,
        quote: market.quote.code,
        picked: Math.round(market.base.turnover / 250_000),
        volume_to: trading().ticker(market).quoteVolume,
        annualized,
        volatility: volatility.toFixed(4),
      };
    });
  // These paths share one handler, so they answer with the same list, worked out anew for each
  // request.
  const lists = ['most_volume', 'batch_most_volume', 'get_pairs', 'get_strategy', 'mainstream_follow_square'];
  for (const list of lists) routes.post(`${trade}/ai/${list}`, mostTraded);
  routes.post(`${trade}/ai/stable_follow_square`, () =>
    mostTraded().sort((one, other) => Number(one.volatility) - Number(other.volatility)),
  );

  // Sorted by the unrounded numbers before ranks are given, so the most volatile market gets rank
  // 1 even where two values look alike after rounding. A missing or zero period means seven days.
  routes.get(`${trade}/indicator/hv/rank/`, ({ query }) => ({
    list: largeMarkets()
      .map((market) => ({ market, value: advise(market, Number(query.period) || USUAL_PERIOD).volatility }))
      .sort((one, other) => other.value - one.value)
      .map(({ market: { base, quote }, value }, index) => ({
        rank: index + 1,
        base: base.code,
        quote: quote.code,
        value: value.toFixed(6),
      })),
  }));
};
