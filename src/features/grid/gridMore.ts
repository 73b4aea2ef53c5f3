import { createElement } from 'react';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import {
  aboutOperation,
  type Desk,
  noteOperation,
  type Operation,
  openProfitRelease,
  stopOperation,
} from '@/features/bots';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { adjustOperation } from './adjust/adjustOperation';
import { GridAddPositionSheet } from './operations/GridAddPositionSheet';
import type { SpotGrid } from './spotGrid';
import { stopGrid } from './stopGrid';

const addOperation = (bot: SpotGrid, desk: Desk): Operation => ({
  type: 'addPosition',
  name: 'fsa_order_operation_add_position',
  icon: 'plus',
  run() {
    void ReportManager.report('grid_add_investmment_enter', [DATA_REPORT_CHANNEL.enumFirebase]);
    desk.sheet.present(StackBottomSheetType.custom, createElement(GridAddPositionSheet, { bot, desk }), ['80%'], {
      enableContentPanningGesture: false,
    });
  },
});

const releaseOperation = (bot: SpotGrid, desk: Desk): Operation => ({
  type: 'release',
  name: 'grid_pro_profit_extract',
  icon: 'coins',
  run() {
    void ReportManager.report('grid_profit_inside_click');
    openProfitRelease([bot], desk);
  },
});

/** What the owner of a spot grid can do with it. A bot that trades with money of the exchange is only watched. */
export function gridMore(bot: SpotGrid, desk: Desk): readonly Operation[] {
  const isOpen = bot.state === ExchangeOrderStatus.submitted;
  const isAtWork = isOpen && bot.innerStatus === OrderInnerStatus.running;
  const isTrial = bot.copyType === OrderFollowType.trial_bot;
  const operations = [
    isAtWork && releaseOperation(bot, desk),
    isAtWork && !isTrial && addOperation(bot, desk),
    isOpen && !isTrial && stopOperation(desk, () => stopGrid(bot, desk)),
    isOpen && !isTrial && adjustOperation(bot, desk),
    ...noteOperation(bot, desk),
    aboutOperation(bot, desk),
  ];
  return operations.filter((operation) => operation !== false);
}
