import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireMovingGridOption, WirePositionRecord, WireTriggerItem } from '@/lib/trade/wireBotAnswers';
import { GridAdjustPositionType, TransferType } from '@/lib/trade/wireBotSettings';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { isRecord, textField, UnfitField } from '../../../fields';
import { tokenPage } from '../../../pages';
import { Refusal } from '../../../service';
import { botOrderRecord } from '../../records';
import { type BotCalls, type BotTransfer, NOT_ENOUGH_BALANCE, UNKNOWN_BOT } from '../Bot';
import { decimal, oneOf, text } from '../request';
import type { GridBot } from './GridBot';
import { readCloseModels, readRange, readStop } from './gridPlan';
import type { PositionChange } from './gridRecords';

const BAD_AMOUNT = -30_004;
const PAGE = 20;
const HIGHEST_FEE = '0.01';
const ZERO = new SafeDecimal(0);

/** What the owner of a grid does with it. */
export const gridCalls = (bot: GridBot): BotCalls => ({
  'GET closed_exchange_orders': ({ query }) => ({
    results: bot.positionOrders.filter((order) => !query.tag || order.bot?.tag === query.tag).map(botOrderRecord),
  }),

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
    const range = readRange(bot.market, { grid_type: bot.plan.range.type, ...body });
    bot.adjust(type, decimal(body, 'base_invest'), decimal(body, 'quote_invest'), range);
  },
  // The older service sends the whole list, oldest first, the newer one pages of it.
  'GET adjust_record_list': () => changeRecords(bot),
  'GET adjust_record_pages': ({ query }) =>
    tokenPage(changeRecords(bot).reverse(), query.page_token, PAGE, (change) => change),

  'POST trigger_price': ({ list }) => {
    expectRunning(bot);
    for (const item of list.filter(isRecord)) setTrigger(bot, item);
    return triggerItems(bot);
  },
  'POST close_sell_model': ({ body }) => {
    bot.changeStops({ closeModels: readCloseModels(body, bot.plan.closeModels) });
    return bot.plan.closeModels;
  },

  'POST transfer': ({ body }) => {
    expectRunning(bot);
    const type = oneOf(TransferType, body.type, TransferType.profit);
    const amount = decimal(body, 'amount');
    if (!amount.gt(0)) throw new Refusal(BAD_AMOUNT, 'The amount must be above 0');
    if (type === TransferType.profit && body.direction === 'out') {
      if (amount.gt(bot.extractable())) throw new Refusal(NOT_ENOUGH_BALANCE, 'There is less profit in the bot');
      return transferAnswer(bot.takeProfit(amount));
    }
    if (type === TransferType.investment && body.direction === 'in') {
      return transferAnswer(bot.invest(text(body, 'coin') || bot.market.quote.code, amount));
    }
    throw new Refusal(UNKNOWN_BOT, 'Spot grids take investments in and give profits out');
  },

  'POST moving_grid_option': ({ body }): WireMovingGridOption => {
    if (decimal(body, 'moving_trailing_up_param').gt(0)) {
      throw new Refusal(UNKNOWN_BOT, 'Grids that move up are not offered yet');
    }
    return { moving_trailing_up_param: '0' };
  },
  'POST profit_auto_reinvest': ({ body }) => {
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

  'POST recover': () => bot.tryAgain(),
  'POST update_grid_fee_rate': ({ body }) => {
    const rate = new SafeDecimal(textField(body, 'fee_rate'));
    if (rate.lt(0) || rate.gt(HIGHEST_FEE)) throw new UnfitField('fee_rate', `0 to ${HIGHEST_FEE}`);
    bot.countFeesAt(rate);
  },
});

function expectRunning({ step }: GridBot): void {
  if (step !== OrderInnerStatus.running) throw new Refusal(UNKNOWN_BOT, `The bot is busy: ${step}`);
}

function transferAnswer({ id, status }: BotTransfer) {
  return { transfer_id: id, status };
}

const changeRecords = (bot: GridBot) => bot.changes.map((change) => changeRecord(bot, change));

function changeRecord(
  { origin, market }: GridBot,
  { type, at, invested, coin, base, cost }: PositionChange,
): WirePositionRecord {
  return {
    qv_order_id: origin.id,
    type,
    create_time: at,
    invest_amount: invested.toString(),
    invest_coin: coin,
    base_amount: base.toString(),
    quote_amount: (coin === market.quote.code ? invested : ZERO).sub(cost).toString(),
    avg_price: base.isZero() ? '0' : cost.div(base).toDP(12).toString(),
    profit: '0',
    amount: '0',
  };
}

const TRIGGERS = { 'stop-profit': 'profitStop', 'stop-loss': 'lossStop' } as const;

function setTrigger(bot: GridBot, item: Readonly<Record<string, unknown>>): void {
  const type = text(item, 'type');
  if (type !== 'stop-profit' && type !== 'stop-loss') throw new Refusal(UNKNOWN_BOT, `${type} can't be changed`);
  const name = TRIGGERS[type];
  const earlier = bot.plan[name];
  const stop = readStop(
    {
      stop: item.price,
      stop_high: item.stop_high_price,
      stop_type: item.stop_type ?? earlier?.type,
      stop_delay: item.stop_delay ?? earlier?.delay,
    },
    'stop',
  );
  bot.changeStops({ [name]: stop });
}

function triggerItems({ plan }: GridBot): WireTriggerItem[] {
  return Object.entries(TRIGGERS).flatMap(([type, name]) => {
    const stop = plan[name];
    if (!stop) return [];
    return [
      {
        type,
        price: stop.value.toString(),
        stop_high_price: stop.high?.toString() ?? '',
        stop_type: stop.type,
        stop_delay: stop.delay,
      },
    ];
  });
}
