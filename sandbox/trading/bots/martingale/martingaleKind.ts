/*
 * Connects martingale bots to the sandbox: a request becomes a checked plan and then a bot, and a
 * command passes indicator signals on to bots that exist already. Plan reading refuses unfit
 * settings before a bot is constructed. The example goes through the same reader, so its
 * investment follows the market's current price and limits.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { MartingalePriceScaleType, MartingaleSubType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { isRecord, textField, UnfitField } from '../../../fields';
import type { Service } from '../../../service';
import { tradingOf } from '../../current';
import type { BotKind } from '../BotKind';
import { decimal } from '../request';
import { MartingaleBot } from './MartingaleBot';
import { leastInvestment, readMartingalePlan, readPriceRange, readStops } from './martingalePlan';

/**
 * With these values each safety buy lies 1% below the one before, at 0.99 and then 0.9801 of the
 * first price. Sizes grow from the power 0: 1, 1.5, 2.25 and so on, as multiples of the first buy.
 */
const USUAL = {
  price_scale_type: MartingalePriceScaleType.percentage,
  price_scale_param: '0.01',
  take_profit_ratio: '0.01',
  safety_orders: 6,
  volume_scale: '1.5',
  // Only bots with trailing orders use these settings.
  price_scale_trailing_percentage: '0.002',
  take_profit_trailing_percentage: '0.002',
};

/** Command that gives the signal of an indicator to all bots that wait for it, or only to those of one pair. */
const signals: Service = (_routes, exchange) => {
  exchange.command('signals', (body) => {
    const type = textField(body, 'type');
    const waiting = tradingOf(exchange)
      .allBots()
      .filter((bot) => bot instanceof MartingaleBot)
      .filter(({ market }) => body.symbol === undefined || market.symbol === body.symbol);
    // The filter does the work here: it calls `hear` once on each matching bot, and the answer
    // lists those that returned a truthy value.
    return { begun: waiting.filter((bot) => bot.hear(type)).map(({ origin }) => origin.id) };
  });
};

export const martingaleKind: BotKind = {
  types: [ExchangeOrderType.martingale],
  services: [signals],
  create(desk, origin, request) {
    // Entries that aren't objects are dropped before the count, so they don't make a portfolio too
    // long.
    const [coin, ...more] = Array.isArray(request.portfolio) ? request.portfolio.filter(isRecord) : [];
    if (!coin || more.length > 0) throw new UnfitField('portfolio', 'one coin');
    const market = desk.marketOf({ base: coin.base, quote: request.quote });
    // This also compares the investment with the least one, at the start condition's price if
    // there is one, otherwise at the current price.
    const plan = readMartingalePlan(market, desk.matching.price(market), request, coin);
    const investment = decimal(request, 'quote_total_investment');
    return new MartingaleBot(desk, origin, market, plan, investment, readPriceRange(market, coin), readStops(request));
  },
  example(trading, pair) {
    const market = trading.marketOf(pair);
    const coin = { base: market.base.code, ...USUAL };
    const price = trading.matching.price(market);
    // The reader refuses investments that are too small, but the least one is known only after
    // reading. The huge sum gets the plan past that check, and `ignore_state` past the one for
    // maintenance.
    const wish = { quote_total_investment: String(Number.MAX_SAFE_INTEGER), ignore_state: true };
    const least = leastInvestment(market, readMartingalePlan(market, price, wish, coin), price);
    const investment = least.mul(5).toFixed(market.priceDecimals, SafeDecimal.ROUND_UP);
    const request = {
      sub_order_type: MartingaleSubType.normal,
      quote: market.quote.code,
      portfolio: [coin],
      quote_total_investment: investment,
      ignore_state: true,
    };
    return { request, coins: { [market.quote.code]: investment } };
  },
};
