/*
 * Maps the requests of a user to calls on one `GridBot`, on top of the calls that every spot grid
 * has. Handlers first check the bot's step or the body and throw a refusal, and only then change
 * the bot. The lists of changes and reinvestments are turned into wire records here, with amounts
 * as text.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireMovingGridOption, WirePositionRecord } from '@/lib/trade/wireBotAnswers';
import { GridAdjustPositionType, TransferType } from '@/lib/trade/wireBotSettings';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { UnfitField } from '../../../fields';
import { tokenPage } from '../../../pages';
import { Refusal } from '../../../service';
import { type BotCalls, UNKNOWN_BOT } from '../Bot';
import { decimal, oneOf, text } from '../request';
import { written } from '../spotGrid/gridData';
import { readRange } from '../spotGrid/gridPlan';
import type { PositionChange } from '../spotGrid/gridRecords';
import { releaseProfit, spotGridCalls } from '../spotGrid/spotGridCalls';
import { expectRunning, readAmount, transferAnswer } from '../transfers';
import type { GridBot } from './GridBot';

const PAGE = 20;
const ZERO = new SafeDecimal(0);

/** Requests of a user about a grid. */
export const gridCalls = (bot: GridBot): BotCalls => ({
  ...spotGridCalls(bot),

  'POST pause': () => {
    expectRunning(bot);
    bot.pause();
  },
  'POST resume': () => {
    if (bot.step !== OrderInnerStatus.paused) throw new Refusal(UNKNOWN_BOT, 'The bot is not paused');
    bot.resume();
  },

  'POST adjust_params': ({ body }) => {
    expectRunning(bot);
    const type = oneOf(GridAdjustPositionType, body.type, GridAdjustPositionType.adjustParams);
    // The body is spread last, so its `grid_type` wins and the present type only fills in when the
    // request names none.
    const range = readRange(bot.market, { grid_type: bot.plan.range.type, ...body });
    bot.adjust(type, decimal(body, 'base_invest'), decimal(body, 'quote_invest'), range);
  },
  // The older service sends the whole list, the oldest change first; the newer one sends pages, the latest first.
  'GET adjust_record_list': () => changeRecords(bot),
  'GET adjust_record_pages': ({ query }) =>
    tokenPage(changeRecords(bot).reverse(), query.page_token, PAGE, (change) => change),

  'POST transfer': (call) => {
    const { body } = call;
    // Only an investment going in is handled here; each other transfer goes on to `releaseProfit`
    // with the whole call.
    if (body.type !== TransferType.investment || body.direction !== 'in') return releaseProfit(bot)(call);
    expectRunning(bot);
    return transferAnswer(bot.invest(text(body, 'coin') || bot.market.quote.code, readAmount(body)));
  },

  'POST moving_grid_option': ({ body }): WireMovingGridOption => {
    if (decimal(body, 'moving_trailing_up_param').gt(0)) {
      throw new Refusal(UNKNOWN_BOT, 'Grids that move up are not offered yet');
    }
    return { moving_trailing_up_param: '0' };
  },
  'POST profit_auto_reinvest': ({ body }) => {
    // Only a real boolean passes: the text "false" would otherwise count as true.
    if (typeof body.profit_auto_reinvest !== 'boolean') throw new UnfitField('profit_auto_reinvest', 'true or false');
    bot.reinvestDaily(body.profit_auto_reinvest);
    return { profit_auto_reinvest: bot.reinvests };
  },
  'GET reinvest_list': ({ query }) =>
    tokenPage(bot.reinvestments.toReversed(), query.page_token, PAGE, ({ at, amount }) => ({
      create_time: at,
      amount: amount.toString(),
      coin: bot.market.quote.code,
    })),
});

/**
 * `map` makes a new array, so the paged call can reverse it in place without turning round the
 * bot's own `changes`.
 */
const changeRecords = (bot: GridBot) => bot.changes.map((change) => changeRecord(bot, change));

/**
 * `quote_amount` is what is left of the invested quote coins after the trade: 100 invested, a cost
 * of 40 and a fee of 0.04 give 59.96. For an investment in base coins it starts from zero, so a
 * buy makes it negative. A change without base coins has the average price 0, which avoids a
 * division by zero.
 */
function changeRecord(
  { origin, market }: GridBot,
  { type, at, invested, coin, base, cost, fee, profit }: PositionChange,
): WirePositionRecord {
  return {
    qv_order_id: origin.id,
    type,
    create_time: at,
    invest_amount: invested.toString(),
    invest_coin: coin,
    base_amount: base.toString(),
    quote_amount: (coin === market.quote.code ? invested : ZERO).sub(cost).sub(fee).toString(),
    avg_price: base.isZero() ? '0' : cost.div(base).toDP(12).toString(),
    profit: written(profit),
    amount: '0',
  };
}
