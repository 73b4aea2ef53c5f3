/*
 * Maps each request about an existing futures grid, by its method and path, to the function that
 * answers it. Where a change has a check of its own, both requests build the same verdict: the
 * check returns only its `answer`, while the change hands the whole verdict to `carryOut`. The
 * verdict is built anew for each request, so a change is judged by the bot's state at that moment
 * and not by what an earlier check said.
 */
import { PauseResumeType } from '@/lib/trade/wireFuturesGrid';
import { tokenPage } from '../../../pages';
import type { Call } from '../../../service';
import { botOrderRecord } from '../../records';
import type { Bot, BotCalls } from '../Bot';
import { incomePage } from '../contractGrid/incomes';
import { marginCheck } from '../contractGrid/marginCheck';
import { moveMoney } from '../contractGrid/moveMoney';
import { readStops, stopItems } from '../contractGrid/stopItems';
import { carryOut } from '../contractGrid/verdict';
import { text } from '../request';
import { expectNotEnded, expectRunning } from '../transfers';
import { adjusting } from './adjusting';
import { changeRecord } from './changeRecords';
import type { FuturesGrid } from './FuturesGrid';
import { leverageChange } from './leverageChange';
import { pausing, profitCheck } from './moving';
import { reducing } from './reducing';

/**
 * Changes per page if the request gives no `limit`, 0 or something that is no number.
 */
const PAGE = 10;

/** Requests of a user about a futures grid. */
export const futuresGridCalls = (bot: FuturesGrid): BotCalls => {
  // Puts an expectation before a handler. It runs at each request, not when the table is built,
  // and its result is ignored, so it can stop a call only by throwing.
  const after =
    (expect: (bot: Bot) => void) =>
    <T>(run: (call: Call) => T) =>
    (call: Call): T => {
      expect(bot);
      return run(call);
    };
  const running = after(expectRunning);
  const living = after(expectNotEnded);
  return {
    'POST adjust_params_check': running(({ body }) => adjusting(bot, body).answer),
    'POST adjust_params': running(({ body }) => carryOut(adjusting(bot, body))),
    'GET reduce_check': running(({ query }) => reducing(bot, query).answer),
    'POST reduce': running(({ body }) => carryOut(reducing(bot, body))),
    'POST update_leverage_check': running(({ body }) => leverageChange(bot, body).answer),
    'POST update_leverage': running(({ body }) => carryOut(leverageChange(bot, body))),
    'POST margin_transfer_check': living(({ body }) => marginCheck(bot, body)),
    'POST profit_transfer_check': living(({ body }) => profitCheck(bot, body)),
    'POST transfer': ({ body }) => moveMoney(bot, body),

    'POST pause_resume_check': living(({ body }) => pausing(bot, body).answer),
    'POST pause': ({ body }) => carryOut(pausing(bot, { ...body, type: PauseResumeType.pause })),
    'POST resume': ({ body }) => carryOut(pausing(bot, { ...body, type: PauseResumeType.resume })),

    'POST trigger_price': ({ body }) => {
      // The stops are read completely before any are set, so a list that can't be read leaves the
      // old ones in place. The answer then comes from the grid's plan, not from the request.
      bot.setStops(readStops(bot.grid.plan, body.list, bot.priceInSteps));
      return stopItems(bot.grid.plan);
    },
    'POST close_sell_model': ({ body }) => {
      bot.setCloseModels(body);
      return bot.closeModels;
    },
    'POST modify_slippage': ({ body }) => {
      // A field that reads as empty keeps its present limit, so either one can be changed alone.
      const { opening, closing } = bot.slippage;
      bot.setSlippage({ opening: text(body, 'slippage') || opening, closing: text(body, 'close_slippage') || closing });
    },

    'GET adjust_record_pages': ({ query }) =>
      tokenPage(bot.changes.toReversed(), query.page_token, Number(query.limit) || PAGE, (change) =>
        changeRecord(bot, change),
      ),
    'GET income': ({ query }) => incomePage(bot, query),
    'GET closed_exchange_orders': () => ({ results: bot.grid.positionOrders.map(botOrderRecord) }),
  };
};
