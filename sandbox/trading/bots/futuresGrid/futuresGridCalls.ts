import { TransferType } from '@/lib/trade/wireBotSettings';
import { PauseResumeType } from '@/lib/trade/wireFuturesGrid';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { tokenPage } from '../../../pages';
import { type Call, Refusal } from '../../../service';
import { botOrderRecord } from '../../records';
import { type BotCalls, NOT_ENOUGH_BALANCE, UNKNOWN_BOT } from '../Bot';
import { text } from '../request';
import { expectRunning, readAmount, transferAnswer } from '../transfers';
import { adjusting } from './adjusting';
import { changeRecord } from './changeRecords';
import type { FuturesGrid } from './FuturesGrid';
import { incomePage } from './incomes';
import { leverageChange } from './leverageChange';
import { marginCheck, pausing, profitCheck } from './moving';
import { reducing } from './reducing';
import { readStops, stopItems } from './stopItems';
import { carryOut } from './verdict';

const PAGE = 10;

/** What the owner of a futures grid asks of it, and does with it. */
export const futuresGridCalls = (bot: FuturesGrid): BotCalls => {
  const running =
    <T>(run: (call: Call) => T) =>
    (call: Call): T => {
      expectRunning(bot);
      return run(call);
    };
  return {
    'POST adjust_params_check': running(({ body }) => adjusting(bot, body).answer),
    'POST adjust_params': running(({ body }) => carryOut(adjusting(bot, body))),
    'GET reduce_check': running(({ query }) => reducing(bot, query).answer),
    'POST reduce': running(({ body }) => carryOut(reducing(bot, body))),
    'POST update_leverage_check': running(({ body }) => leverageChange(bot, body).answer),
    'POST update_leverage': running(({ body }) => carryOut(leverageChange(bot, body))),
    'POST margin_transfer_check': ({ body }) => marginCheck(bot, body),
    'POST profit_transfer_check': ({ body }) => profitCheck(bot, body),
    'POST transfer': ({ body }) => {
      // Margin may be what keeps a grid that rests from being liquidated.
      if (bot.step !== OrderInnerStatus.paused) expectRunning(bot);
      const amount = readAmount(body);
      const coin = text(body, 'coin') || bot.market.quote.code;
      if (body.type === TransferType.margin && (body.direction === 'in' || body.direction === 'out')) {
        if (body.direction === 'out' && amount.gt(bot.inCoin(bot.spareMargin(), coin))) {
          throw new Refusal(NOT_ENOUGH_BALANCE, 'The position needs the margin');
        }
        return transferAnswer(bot.changeMargin(body.direction, amount, coin));
      }
      if (body.type !== TransferType.profit || body.direction !== 'out') {
        throw new Refusal(UNKNOWN_BOT, `${bot.origin.type} bots have no such transfer`);
      }
      if (amount.gt(bot.undrawn())) throw new Refusal(NOT_ENOUGH_BALANCE, 'There is less profit in the bot');
      return transferAnswer(bot.takeProfit(amount));
    },

    'POST pause_resume_check': ({ body }) =>
      pausing(bot, body.type === PauseResumeType.resume ? PauseResumeType.resume : PauseResumeType.pause).answer,
    'POST pause': () => carryOut(pausing(bot, PauseResumeType.pause)),
    'POST resume': () => carryOut(pausing(bot, PauseResumeType.resume)),

    'POST trigger_price': ({ body }) => {
      bot.setStops(readStops(bot.grid.plan, body.list, bot.priceInSteps));
      return stopItems(bot.grid.plan);
    },
    'POST modify_slippage': ({ body }) => {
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
