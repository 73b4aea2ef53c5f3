import {
  addOperation,
  type Desk,
  gridOrderCancel,
  isWaiting,
  noteOperation,
  type Operation,
  reduceOperation,
  stopOperation,
} from '@/features/bots';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { coinOf, type Martingale } from './martingaleBot';
import { MTGAddPositionSheet } from './operations/MTGAddPositionSheet';
import { MTGReducePositionSheet } from './operations/MTGReducePositionSheet';

/** Stops the bot for good. The coins of its last round are sold or given back. */
export function stopMartingale(bot: Martingale, desk: Desk): void {
  const coin = coinOf(bot);
  const held = {
    baseAmount: coin?.currentBaseAmount ?? 0,
    quoteAmount: bot.exchangeMTGOrder.currentQuoteAmount,
    earnCoin: bot.quote,
  };
  // Market, price, fee and texts are those of the coin that would be sold.
  gridOrderCancel(coin ? { ...bot, base: coin.base, baseDisplay: coin.baseDisplay } : bot, held, desk);
}

function moneyOperations(bot: Martingale, desk: Desk): readonly Operation[] {
  const open = (sheet: React.ReactElement) =>
    desk.sheet.present(StackBottomSheetType.custom, sheet, ['80%'], { enableContentPanningGesture: false });
  return [
    addOperation(() => open(<MTGAddPositionSheet bot={bot} desk={desk} />)),
    reduceOperation(() => open(<MTGReducePositionSheet bot={bot} desk={desk} />)),
  ];
}

/** Actions that the owner of a martingale has. A bot that still waits for its price can only be stopped. */
export function martingaleMore(bot: Martingale, desk: Desk): readonly Operation[] {
  const isOpen = bot.state === ExchangeOrderStatus.submitted;
  const hasBegun = !isWaiting(bot);
  return [
    ...(isOpen ? [stopOperation(desk, () => stopMartingale(bot, desk))] : []),
    ...(isOpen && hasBegun ? moneyOperations(bot, desk) : []),
    ...(hasBegun ? noteOperation(bot, desk) : []),
  ];
}
