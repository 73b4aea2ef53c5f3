/*
 * Builds the list of actions for a grid, depending on its type, its state and whose money it
 * trades with. `gridMore` decides which groups apply, `changesOf` picks the actions that alter a
 * running grid, and small factories make the single entries. Some conditions hide an action, while
 * others are checked only on the press and answered with a toast. The checks on a press read the
 * `bot` that the list was built with, so the list has to be built again when the order changes.
 */
import { createElement } from 'react';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import { AppState } from '@/core/store/AppState';
import {
  aboutOperation,
  addOperation,
  type Desk,
  isWaiting,
  noteOperation,
  type Operation,
  openProfitRelease,
  originOperation,
  stopOperation,
} from '@/features/bots';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { toast } from '@/ui/overlays/toast';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { adjustOperation } from './adjust/adjustOperation';
import { GridAddPositionSheet } from './operations/GridAddPositionSheet';
import { pauseOperations } from './operations/pauseOperations';
import { borrows, hasLoan, isFromTrialFund, type PairGrid } from './pairGrid';
import { stopGrid } from './stopGrid';

const { gridV3, gridV4, gridPro, gridShort } = ExchangeOrderType;
const { enumFirebase, enumMixpanel } = DATA_REPORT_CHANNEL;

const investOperation = (bot: OrderOf<'gridV3' | 'gridV4'>, desk: Desk): Operation =>
  addOperation(() => {
    // The report goes to one channel only, chosen by the type: Mixpanel for `gridV3`, Firebase for
    // `gridV4`.
    const channel = bot.orderType === gridV3 ? enumMixpanel : enumFirebase;
    // Checked on the press, not when the list is built, so the user learns why it isn't possible.
    // The return comes before the report, which therefore counts only openings of the sheet.
    if (isFromTrialFund(bot)) {
      toast(desk.$st('trial_fund_nonsupport_add_position'));
      return;
    }
    void ReportManager.report('grid_add_investmment_enter', [channel]);
    desk.sheet.present(StackBottomSheetType.custom, createElement(GridAddPositionSheet, { bot, desk }), ['80%'], {
      enableContentPanningGesture: false,
    });
  });

const releaseOperation = (bot: PairGrid, desk: Desk): Operation => ({
  type: 'release',
  name: 'grid_pro_profit_extract',
  icon: 'coins',
  run() {
    void ReportManager.report('grid_profit_inside_click');
    // The order decides which message a paused grid with trial money shows: the one about the
    // fund, since resuming the grid would not help.
    if (isFromTrialFund(bot)) {
      toast(desk.$st('trial_fund_nonsupport_profit_release'));
    } else if (bot.innerStatus === OrderInnerStatus.paused) {
      toast(desk.$st('order_paused_nonsupport_profit_release'));
    } else openProfitRelease([bot], desk);
  },
});

const marginOperation = (bot: PairGrid, { sheet }: Desk): Operation => ({
  type: 'margin',
  name: 'margin_setting_page_title',
  icon: 'layers',
  run() {
    sheet.dismissAll();
    // The order itself goes along only when the grid borrows; otherwise the screen gets just the
    // id.
    navigate('MarginSetting', { orderId: bot.id, orderInfo: borrows(bot) ? bot : undefined });
  },
});

/** Actions that change a running grid. Each generation of grids has more of them. */
function changesOf(bot: PairGrid, desk: Desk): readonly Operation[] {
  const isAtWork = bot.innerStatus === OrderInnerStatus.running;
  const isTrial = bot.copyType === OrderFollowType.trial_bot;
  switch (bot.orderType) {
    case gridV4: {
      // For this type the release of profit is offered only while the bot runs. `gridV3` below
      // lists it in other inner states too and answers a paused bot with a toast.
      const release = isAtWork ? [releaseOperation(bot, desk)] : [];
      // A trial bot gets neither the investment nor the adjustment, so at most one action is left.
      if (isTrial) return release;
      return [...release, ...(isAtWork ? [investOperation(bot, desk)] : []), adjustOperation(bot, desk)];
    }
    case gridV3: {
      // The switch is read from the store at each call, so a changed configuration counts the next
      // time the list is built. It removes only the investment; the other actions stay.
      const takesMoney = isAtWork && !AppState.getState().tradeConfig.grid_v3_add_position_disable;
      return [
        releaseOperation(bot, desk),
        ...(takesMoney ? [investOperation(bot, desk)] : []),
        ...pauseOperations(bot, desk),
        adjustOperation(bot, desk),
      ];
    }
    case gridPro:
    case gridShort:
      return [releaseOperation(bot, desk)];
    default:
      return hasLoan(bot) ? [marginOperation(bot, desk)] : [];
  }
}

/** Actions of a copied grid: they tell where it comes from, what it earned each day, and how it works. */
function copyOperations(bot: PairGrid, desk: Desk): Operation[] {
  if (bot.orderType !== gridV4 || bot.copyType !== OrderFollowType.copy_trade) return [];
  const { id, orderType, base, quote, exchangeGridV4Order: grid } = bot;
  // Closes the open sheets before the new screen appears, so that none is left lying over it.
  const leading = (open: () => void) => () => {
    desk.sheet.dismissAll();
    open();
  };
  const days = { qv_order_id: id, qv_order_type: orderType, source: 'copy' } as const;
  const holds = { base, quote, baseAmount: String(grid.baseAmount), quoteAmount: String(grid.quoteAmount) };
  return [
    {
      type: 'days',
      name: 'grid_copy_days',
      icon: 'calendar',
      run: leading(() => navigate(MainRouterName.GridV4BotReportDayListPage, days)),
    },
    { type: 'intro', name: 'grid_copy_intro', icon: 'question', run: leading(() => navigate('CopyBotIntro', holds)) },
    ...originOperation(bot, desk),
  ];
}

/** Actions that the owner of a grid has. A bot that trades with money of the exchange can't be stopped by its user. */
export function gridMore(bot: PairGrid, desk: Desk): readonly Operation[] {
  // Only a submitted order can be changed or stopped. One that still waits can be stopped but not
  // changed, and a trial bot can be changed but not stopped. The note and the description don't
  // depend on the state.
  const isOpen = bot.state === ExchangeOrderStatus.submitted;
  const isTrial = bot.copyType === OrderFollowType.trial_bot;
  return [
    ...(isOpen && !isWaiting(bot) ? changesOf(bot, desk) : []),
    ...(isOpen && !isTrial ? [stopOperation(desk, () => stopGrid(bot, desk))] : []),
    ...copyOperations(bot, desk),
    ...noteOperation(bot, desk),
    aboutOperation(bot, desk),
  ];
}
