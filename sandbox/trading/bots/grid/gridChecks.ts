/*
 * Answers the questions that forms ask before a grid exists: whether its range is possible, how
 * much it needs at least and how large its orders can be. The grid routes pass their input through
 * `read`, which gives the market, the range, the starting price and a possible problem. The sums
 * then come from the ladder helpers, the same ones that running grids use. Prices and ladder
 * levels are whole price steps, so they are multiplied by `market.tick` before they meet coin
 * amounts. Nothing is stored between calls.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { UnfitField } from '../../../fields';
import { type Call, Refusal, type Service } from '../../../service';
import { tradingOf } from '../../current';
import { MAKER_FEE } from '../../orders';
import { type Body, decimal, inSteps, oneOf } from '../request';
import { rangeProblem } from '../spotGrid/gridPlan';
import { ladder, leastAddition, leastInvestment, leastVolume, nearest, volumeFor } from '../spotGrid/ladder';

const BAD_GRID = -1;

/** Error codes that the older check names differently. */
const BALANCE_CHECK_WORDS: Readonly<Record<string, string>> = {
  grid_row_wrong: 'error_row_is_not_illegal',
  grid_error_profit_per_grid_is_zero: 'error_interval_price_too_small',
};

/**
 * Service with the checks that forms make before a grid exists: whether it is possible, and its smallest investment.
 */
export const gridChecks: Service = (routes, exchange) => {
  const orders = `${servicePath('tradeServiceHost')}/order`;
  const withoutCommonQuery = { bare: true };

  const marketOf = (pair: Body) => tradingOf(exchange).marketOf(pair);

  /** Reads the grid that a request describes, and the price at which it will start. */
  function read(body: Call['body'], rows = 'row') {
    // `rows` names the field with the number of rows, since some requests call it `row_cnt`. A
    // missing top or bottom becomes 0, which `rangeProblem` reports as a bad range.
    const market = marketOf(body);
    const range = {
      top: inSteps(market, body, 'top') ?? 0,
      bottom: inSteps(market, body, 'bottom') ?? 0,
      row: decimal(body, rows).toNumber(),
      type: oneOf(GRID_TYPE, body.grid_type, GRID_TYPE.arithmetic),
    };
    const price = inSteps(market, body, 'condition') ?? tradingOf(exchange).matching.price(market);
    // The problem is returned and not thrown, because one route answers it as a normal result and
    // others refuse with their own words. Callers must look at it before they build a ladder.
    return { market, range, price, problem: rangeProblem(range) };
  }

  const verify = ({ body }: Call) => {
    const { market, range, price, problem } = read(body);
    if (problem) return { result: false, reason: problem, min_quote_investment: '0', min_base_investment: '0' };
    const least = leastInvestment(market, ladder(range), price);
    // Price of one base coin in the quote coin, used to value both coins together.
    const each = market.tick.mul(price);
    const worth = decimal(body, 'base_total_investment').mul(each).add(decimal(body, 'quote_total_investment'));
    // A form without amounts only wants to learn the minimum, so zero worth counts as a success
    // and not as too little.
    const asksForLeast = worth.isZero();
    return {
      result: asksForLeast || worth.gte(least),
      reason: asksForLeast || worth.gte(least) ? '' : 'INSUFFICIENT_INVEST',
      min_quote_investment: least.toFixed(market.priceDecimals, SafeDecimal.ROUND_UP),
      min_base_investment: least.div(each).toFixed(market.amountDecimals, SafeDecimal.ROUND_UP),
    };
  };
  routes.post(`${orders}/grid_pro/verify_order`, verify, withoutCommonQuery);

  routes.post(`${orders}/:type/min_overweight`, ({ body }) => {
    // A stop or start price may be null or absent, but a text such as "0" is refused.
    for (const name of ['loss_stop', 'profit_stop', 'condition']) {
      if (body[name] && decimal(body, name).isZero()) throw new UnfitField(name, 'a price, or null');
    }
    const { market, range, price, problem } = read(body);
    if (problem) throw new Refusal(BAD_GRID, problem);
    const least = leastAddition(market, ladder(range), price);
    // Rounded up, so that the shown sum is enough: 10.001 becomes 10.01 with two decimals.
    return { min_investment: least.toFixed(market.priceDecimals, SafeDecimal.ROUND_UP) };
  });

  routes.post(
    `${orders}/get-trade-limit`,
    ({ body }) => {
      const limits = (body.limits ?? {}) as Record<string, { min?: number; max?: number } | undefined>;
      const lowest = decimal(body, 'min_price');
      const highest = decimal(body, 'max_price');
      // The cost limit asks for the most coins at the lowest price, so that price decides. With a
      // least amount of 0.001, a least cost of 10 and a lowest price of 2000, the result is 0.005;
      // at a highest price of 4000 the least cost is then 20.
      const least = SafeDecimal.max(limits.amount?.min, new SafeDecimal(limits.cost?.min).div(lowest));
      const most = limits.amount?.max ?? null;
      return {
        amount: { min: least.toString(), max: most },
        cost: { min: least.mul(highest).toString(), max: limits.cost?.max ?? null },
      };
    },
    withoutCommonQuery,
  );

  routes.post(`${orders}/check_grid_balance_enough`, ({ body }) => {
    const { market, range, price, problem } = read(body, 'row_cnt');
    // Problems without a word of their own, such as a bad price range, get the general one.
    if (problem) throw new Refusal(BAD_GRID, BALANCE_CHECK_WORDS[problem] ?? 'error_init_grids_error');
    const prices = ladder(range);
    // Counted in whole lots and rounded down, since orders are placed in lots.
    const volume = decimal(body, 'per_volume').divToInt(market.lot).toNumber();
    if (volume < leastVolume(market, prices)) throw new Refusal(BAD_GRID, 'error_per_volume_hit_amount_min');
    // The level nearest to the price gets no order. Levels below it need quote coins for buys,
    // levels above it need base coins for sales.
    const gap = nearest(prices, price);
    const below = prices.slice(0, gap).reduce((sum, level) => sum + level, 0);
    const amount = market.lot.mul(volume);
    // With the levels 90, 95, 100, 105 and 110, a gap at index 2 and 0.1 coins per order, two
    // sales need 0.2 base coins. The buys at 90 and 95 need 0.1 × 185 = 18.5 quote coins at a tick
    // of 1, plus the maker fee.
    const base = amount.mul(prices.length - 1 - gap);
    const quote = amount.mul(market.tick).mul(below).mul(new SafeDecimal(MAKER_FEE).add(1));
    const each = market.tick.mul(price);
    const has = decimal(body, 'got_base_amount').mul(each).add(decimal(body, 'got_quote_amount'));
    const needs = {
      need_base: base.toString(),
      need_quote: quote.toString(),
      real_need_base: base.toString(),
      real_need_quote: quote.toString(),
    };
    // Both coins are compared by their joint worth, so plenty of one makes up for a lack of the
    // other. The refusal carries the needs along.
    if (has.lt(base.mul(each).add(quote))) throw new Refusal(BAD_GRID, 'error_balance_not_enough_both_side', needs);
    return needs;
  });

  routes.post(`${orders}/get_per_vol_by_use_percent`, ({ body }) => {
    // Numbers sent as text are refused here, unlike in the other checks.
    for (const name of ['top', 'bottom', 'row_cnt']) {
      if (typeof body[name] !== 'number') throw new UnfitField(name, 'a number');
    }
    const { market, range, price, problem } = read(body, 'row_cnt');
    if (problem) throw new Refusal(BAD_GRID, problem);
    const worth = decimal(body, 'got_base_amount').mul(market.tick).mul(price).add(decimal(body, 'got_quote_amount'));
    // The percentage is used as a fraction: 0.5 of a worth of 1000 gives 500 to spread over the
    // grid.
    const share = worth.mul(decimal(body, 'balance_percent'));
    return { per_volume: market.lot.mul(volumeFor(market, ladder(range), price, share)).toString() };
  });

  // The same sum for the whole balance, read from the query instead of the body and served under
  // several paths.
  const mostPerVolume = ({ query }: Call) => {
    const { market, range, price, problem } = read(query);
    if (problem) throw new Refusal(BAD_GRID, problem);
    const worth = decimal(query, 'base_amount').mul(market.tick).mul(price).add(decimal(query, 'quote_amount'));
    return { per_volume: market.lot.mul(volumeFor(market, ladder(range), price, worth)).toString() };
  };
  for (const type of [ExchangeOrderType.gridV3, ExchangeOrderType.gridV4]) {
    routes.get(`${servicePath('tradeServiceHost')}/orders/${type}/max_per_volume/`, mostPerVolume, {
      tokens: 'access',
    });
  }
  routes.get(`${servicePath('tradingBotApiHost')}/grid_v5/max_per_volume/`, mostPerVolume, { tokens: 'access' });

  routes.post(`${orders}/get_aip_limits`, ({ body }) => {
    const market = marketOf(body);
    return { cost: { min: market.minCost }, amount: { min: market.lot.toNumber() } };
  });
};
