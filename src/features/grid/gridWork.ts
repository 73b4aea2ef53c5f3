/*
 * Translates the inner status of a grid that is starting or stopping into a title, a text and a
 * share of progress. `stepOf` looks the status up in one of two ordered tables, and `gridWork`
 * picks the table by the state of the order.
 */
import type { Translate } from '@/core/i18n/translate';
import type { BotWork } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';

type Steps = readonly (readonly [OrderInnerStatus, Parameters<Translate>[0]])[];

/**
 * The order of the rows is the order of progress. Rows may share a text and still move the bar:
 * the three for buying stand at 3/7, 4/7 and 5/7.
 */
const OPENING: Steps = [
  [OrderInnerStatus.prepare, 'grid_work_prepare'],
  [OrderInnerStatus.lockCurrency, 'grid_work_lock'],
  [OrderInnerStatus.assetsAllocation, 'grid_work_buy'],
  [OrderInnerStatus.feeAllocation, 'grid_work_buy'],
  [OrderInnerStatus.openPosition, 'grid_work_buy'],
  [OrderInnerStatus.initGrid, 'grid_work_place'],
];

const CLOSING: Steps = [
  [OrderInnerStatus.destroyGrid, 'grid_work_withdraw_orders'],
  [OrderInnerStatus.assetsDeallocation, 'grid_work_settle'],
  [OrderInnerStatus.closePosition, 'grid_work_sell'],
  [OrderInnerStatus.cleanUp, 'grid_work_settle'],
  [OrderInnerStatus.unlockCurrency, 'grid_work_return'],
];

function stepOf(steps: Steps, status: OrderInnerStatus | undefined) {
  // The extra one in the divisor keeps the bar from filling up before the work is over: the last
  // of six steps gives 6/7. An unknown status has index -1, hence no text and progress 0.
  const index = steps.findIndex(([name]) => name === status);
  return { text: steps[index]?.[1], progress: (index + 1) / (steps.length + 1) };
}

/** Work that a grid's card shows while the grid starts or stops. */
export function gridWork(bot: BotOrder, $st: Translate): BotWork | undefined {
  if (bot.state === ExchangeOrderStatus.canceling) {
    const { text, progress } = stepOf(CLOSING, bot.innerStatus);
    // The service can have accepted the request to stop before the bot begins to stop.
    return { title: $st('trade_canceling_loading_title'), text: text && $st(text), progress };
  }
  const { text, progress } = stepOf(OPENING, bot.innerStatus);
  // Unlike stopping, an unlisted status here means that there is nothing to show, as with a grid
  // that has finished opening.
  if (!bot.isRunning || !text) return undefined;
  return { title: $st('grid_trade_create_loading_title'), text: $st(text), progress };
}
