/*
 * Builds the entries of a bot's action menu, each with a type, a label, an icon and what happens
 * on a press. Entries that depend on the bot's state or origin come as a list that may be empty,
 * so callers can spread them without a check. The entries that open a page or stop the bot close
 * the open sheets first; those for adding and reducing money leave that to the function they are
 * given.
 */
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderStatus, OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { Desk, Operation } from '../BotKind';
import { nameOfBot } from '../kinds';

type Open = Pick<Desk, 'sheet'>;

/** Stops the bot in the way that its kind does it. */
export const stopOperation = ({ sheet }: Open, stop: () => void): Operation => ({
  type: 'stop',
  name: 'fsa_order_operation_stop_bot',
  icon: 'stop',
  // The order matters: `stop` may open a sheet of its own, which `dismissAll` would close if it
  // came second.
  run() {
    sheet.dismissAll();
    stop();
  },
});

/** Puts more money into a running bot. */
export const addOperation = (run: () => void): Operation => ({
  type: 'addPosition',
  name: 'fsa_order_operation_add_position',
  icon: 'plus',
  run,
});

/** Takes money out of a running bot. */
export const reduceOperation = (run: () => void): Operation => ({
  type: 'reducePosition',
  name: 'fsa_order_operation_reduce_position',
  icon: 'minus',
  run,
});

/** Notes can be written as long as the bot hasn't ended. */
export const noteOperation = (bot: BotOrder, { sheet }: Open): Operation[] => {
  const { open, canceling } = OrderExternalStatus;
  if (bot.externalStatus !== open && bot.externalStatus !== canceling) return [];
  return [
    {
      type: 'note',
      name: 'grid_pro_modify_bot_note',
      icon: 'edit',
      run() {
        sheet.dismissAll();
        navigate('BotOrderNote', { orderId: bot.id, orderType: bot.orderType, note: bot.note });
      },
    },
  ];
};

/** Opens the bot from which this one was copied. */
export function originOperation({ copyType, copyFrom, orderType }: BotOrder, { sheet }: Open): Operation[] {
  // Needs both the copy type and the id of the source; without an id there would be no page to
  // open.
  if (copyType !== OrderFollowType.copy_trade || !copyFrom) return [];
  const run = () => {
    sheet.dismissAll();
    navigate(MainRouterName.BotFeedDetail, { qvOrderId: copyFrom, qvOrderType: orderType, defaultIndex: 0 });
  };
  return [{ type: 'origin', name: 'bot_copied_from', icon: 'copy', run }];
}

/** Actions that every bot has. */
export const usualOperations = (bot: BotOrder, desk: Desk, stop: () => void): Operation[] => [
  ...(bot.state === ExchangeOrderStatus.submitted ? [stopOperation(desk, stop)] : []),
  ...noteOperation(bot, desk),
  aboutOperation(bot, desk),
];

/**
 * `usualOperations` above can use this constant because it reads it only when called, after the
 * module has loaded.
 */
export const aboutOperation = (bot: BotOrder, { sheet }: Open): Operation => ({
  type: 'about',
  name: 'copy_bot_mine_bot_about',
  icon: 'info',
  run() {
    const { id, orderType, timestamp, baseDisplay, quote, closeTimestamp } = bot;
    sheet.dismissAll();
    // The page gets plain values instead of the bot, so the name is resolved here. `close_time` is
    // withheld while the bot runs, even if its record has a closing time, because the page would
    // otherwise stop its clock.
    navigate(MainRouterName.BotAboutPage, {
      id,
      orderType,
      name: nameOfBot(bot),
      timestamp,
      base: baseDisplay || UNKNOWN_FIGURE,
      quote,
      close_time: bot.isRunning ? undefined : closeTimestamp,
    });
  },
});
