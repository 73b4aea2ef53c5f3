/*
 * Checks infinity grid settings for the form and creates the bots. Both paths go through
 * checkInfinityGrid, so the form and the creation apply the same limits. Creation then splits the
 * investment into base and quote coins according to the coin that the user pays with, and passes
 * them to the bot with its plan.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { Refusal, type Service } from '../../../service';
import { tradingOf } from '../../current';
import type { BotKind } from '../BotKind';
import { refuseMaintenance, refuseTooLittle } from '../newBot';
import { decimal, text } from '../request';
import { coinsOfOwner } from '../spotGrid/ownerCoins';
import { readSpotPlan } from '../spotGrid/spotPlan';
import { InfinityGrid } from './InfinityGrid';
import { checkInfinityGrid } from './infinityPlan';

const BAD_GRID = -1;
const NOTHING = new SafeDecimal(0);
/**
 * Must stay within the rates that checkInfinityGrid accepts, or the example would get no smallest
 * investment.
 */
const RATE = '0.006';
const BOTTOM = 0.8;

/**
 * Service with the check that the form makes before an infinity grid exists: the smallest investment, and the order
 * that is needed first.
 */
const infinityChecks: Service = (routes, exchange) => {
  routes.post(`${servicePath('tradeServiceHost')}/order/check_strategy_ig_balance_enough_v2`, ({ body }) => {
    const market = tradingOf(exchange).marketOf(body);
    const trigger = decimal(body, 'trigger_price');
    // A trigger price of 0 means a start at once, so the check uses the market price.
    return checkInfinityGrid(market, trigger.isZero() ? tradingOf(exchange).price(market) : trigger, {
      invest: decimal(body, 'invest'),
      bottom: decimal(body, 'bottom'),
      rate: decimal(body, 'rate'),
      base: decimal(body, 'base_amount'),
      quote: decimal(body, 'quote_amount'),
    });
  });
};

export const infinityGridKind: BotKind = {
  types: [ExchangeOrderType.ig],

  create(desk, origin, request) {
    const market = desk.marketOf(request);
    const now = desk.matching.price(market);
    // The plan holds the lowest price as a whole number of price steps: 20.5 at a step of 0.1
    // becomes 205.
    const bottom = decimal(request, 'bottom').div(market.tick).toDP(0).toNumber();
    const rate = decimal(request, 'rate');
    const plan = readSpotPlan(market, now, request);
    // A grid with a start condition is sized for the price of that condition, not for the present
    // one.
    const price = market.tick.mul(plan.condition?.price ?? now);
    const invest = decimal(request, 'invest');
    // Base and quote each cover the whole investment, so the check can't answer INSUFFICIENT_FUNDS
    // here; it judges the settings, not the user's balance.
    const wish = { invest, bottom: decimal(request, 'bottom'), rate, base: invest.div(price), quote: invest };
    const { code, invest_min, base_allocate } = checkInfinityGrid(market, price, wish);
    // This code comes before the general refusal because its message tells the smallest
    // investment.
    if (code === 'INSUFFICIENT_INVEST') refuseTooLittle(`${invest_min} ${market.quote.code}`);
    if (code !== 'SUCCESS') throw new Refusal(BAD_GRID, code);
    refuseMaintenance(market, request);
    const base = new SafeDecimal(base_allocate);
    // The quote part is what the base leaves over: 1000 at a price of 100 with 6 base coins leaves
    // 400.
    const needs = { base, quote: invest.sub(base.mul(price)) };
    const investCoin = text(request, 'invest_coin') || 'quote';
    // Paying in quote brings the whole sum as quote, paying in base asks for its full worth in
    // base, and any other choice asks for the split that the grid needs.
    const coins =
      investCoin === 'quote'
        ? { base: NOTHING, quote: invest }
        : coinsOfOwner(
            desk,
            origin.userId,
            market,
            price,
            investCoin === 'base' ? { base: invest.div(price), quote: NOTHING } : needs,
          );
    return new InfinityGrid(desk, origin, market, { ...plan, ...coins, earnCoin: market.quote.code, bottom, rate });
  },

  services: [infinityChecks],

  example(trading, pair) {
    const market = trading.marketOf(pair);
    const price = trading.price(market);
    const bottom = price.mul(BOTTOM).toFixed(market.priceDecimals);
    const wish = { invest: new SafeDecimal(0), bottom: new SafeDecimal(bottom), rate: new SafeDecimal(RATE) };
    // An investment of 0 is below the minimum, so the check stops there, but its answer still
    // carries invest_min. Twice that amount leaves room for price changes.
    const { invest_min } = checkInfinityGrid(market, price, { ...wish, base: wish.invest, quote: wish.invest });
    const invest = new SafeDecimal(invest_min).mul(2).toString();
    const request = {
      base: market.base.code,
      quote: market.quote.code,
      invest,
      bottom,
      rate: RATE,
      ignore_state: true,
    };
    return { request, coins: { [market.quote.code]: invest } };
  },
};
