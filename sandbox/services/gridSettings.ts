/*
 * Lets owners change a grid bot after it was made, by checking the request and then calling one
 * method of the bot, which holds all the state. Calls registered through serve receive the bot
 * ready found, while the two plain routes look it up with findGrid from the id in the body. Every
 * check throws before the bot is touched, so a refused request changes nothing.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import type { WireMovingGridOption } from '@/lib/trade/wireBotAnswers';
import { textField, UnfitField } from '../fields';
import { Refusal, type Service } from '../service';
import { decimal } from '../trading/bots/gridPlan';
import { findGrid, gridCalls, UNKNOWN_BOT, V5 } from './gridCalls';
import { tokenPage } from './pages';

const PAGE = 20;
const HIGHEST_FEE = '0.01';

/** Settings that few owners touch, and the second chance of a grid that could not begin. */
export const gridSettings: Service = (routes, exchange) => {
  const orders = `${servicePath('tradeServiceHost')}/order`;
  const access = { tokens: 'access' } as const;
  const serve = gridCalls(routes, exchange);

  serve('post', 'moving_grid_option', V5, (_bot, { body }): WireMovingGridOption => {
    if (decimal(body, 'moving_trailing_up_param').gt(0)) {
      throw new Refusal(UNKNOWN_BOT, 'Grids that move up are not offered yet');
    }
    return { moving_trailing_up_param: '0' };
  });

  serve('post', 'profit_auto_reinvest', V5, (bot, { body }) => {
    // Tested by type, so that the text 'false', which is truthy, cannot switch reinvesting on.
    if (typeof body.profit_auto_reinvest !== 'boolean') throw new UnfitField('profit_auto_reinvest', 'true or false');
    bot.reinvestDaily(body.profit_auto_reinvest);
    return { profit_auto_reinvest: bot.reinvests };
  });
  // Newest first. toReversed makes a copy, so the bot's own list keeps its order.
  serve('get', 'reinvest_list', V5, (bot, { query }) =>
    tokenPage(bot.reinvestments.toReversed(), query.page_token, PAGE, ({ at, amount }) => ({
      create_time: at,
      amount: amount.toString(),
      coin: bot.origin.market.quote.code,
    })),
  );

  routes.post(
    `${orders}/recover`,
    (call) => {
      findGrid(exchange, call, textField(call.body, 'qv_order_id')).tryAgain();
      return {};
    },
    access,
  );

  routes.post(
    `${orders}/update_grid_fee_rate`,
    (call) => {
      const bot = findGrid(exchange, call, textField(call.body, 'qv_order_id'));
      const rate = new SafeDecimal(textField(call.body, 'fee_rate'));
      // Both ends are allowed: '0' and '0.01' pass, '0.0101' is refused.
      if (rate.lt(0) || rate.gt(HIGHEST_FEE)) throw new UnfitField('fee_rate', `0 to ${HIGHEST_FEE}`);
      bot.countFeesAt(rate);
      return {};
    },
    access,
  );
};
