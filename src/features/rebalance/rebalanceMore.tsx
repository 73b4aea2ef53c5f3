/*
 * Builds the list of operations for a portfolio from two facts: whether it is still open and
 * whether it has begun. The list itself changes nothing; an operation acts when it is run, by
 * presenting a sheet, opening a page or starting the stop.
 */
import type { ReactElement } from 'react';
import { navigate } from '@/core/navigation/navigate';
import {
  addOperation,
  type Desk,
  isWaiting,
  noteOperation,
  type Operation,
  reduceOperation,
  stopOperation,
} from '@/features/bots';
import { SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { ModifyOrderNameView } from './operations/ModifyOrderNameView';
import { SRAddPositionSheet, SRReducePositionSheet } from './operations/moneySheets';
import type { Rebalance } from './rebalanceBot';
import { stopRebalance } from './stop/stopRebalance';

function changes(bot: Rebalance, desk: Desk): readonly Operation[] {
  // Gives back a function, so the sheet appears when the operation runs and not while the list is
  // built. Panning in the content is switched off, so dragging there doesn't move the sheet.
  const open = (sheet: ReactElement) => () =>
    desk.sheet.present(StackBottomSheetType.custom, sheet, ['80%'], { enableContentPanningGesture: false });
  const changeCoins: Operation = {
    type: 'changeCoins',
    name: 'sr_change_coins_operation',
    icon: 'pieChart',
    // The sheet is dismissed first because this operation leads to a full page, which a sheet left
    // open could cover.
    run() {
      desk.sheet.dismissAll();
      navigate('SRChangeCoinsPage', { order: bot });
    },
  };
  // Changing coins is offered to portfolios of the multi_coins subtype alone; the other three
  // operations don't depend on the subtype.
  return [
    addOperation(open(<SRAddPositionSheet bot={bot} desk={desk} />)),
    reduceOperation(open(<SRReducePositionSheet bot={bot} desk={desk} />)),
    ...(bot.exchangeSROrder.subType === SmartRebalanceSubType.multi_coins ? [changeCoins] : []),
    {
      type: 'rename',
      name: 'order_name_change',
      icon: 'idCard',
      run: open(<ModifyOrderNameView bot={bot} desk={desk} />),
    },
  ];
}

/** What the user can do with their portfolio. One that waits for its trigger prices can only be stopped. */
export function rebalanceMore(bot: Rebalance, desk: Desk): readonly Operation[] {
  // Open and begun gives all operations, open but waiting gives just the stop, and a begun bot
  // that is stopping or has ended keeps just the note.
  const isOpen = bot.state === ExchangeOrderStatus.submitted;
  const hasBegun = !isWaiting(bot);
  return [
    ...(isOpen ? [stopOperation(desk, () => stopRebalance(bot, desk))] : []),
    ...(isOpen && hasBegun ? changes(bot, desk) : []),
    ...(hasBegun ? noteOperation(bot, desk) : []),
  ];
}
