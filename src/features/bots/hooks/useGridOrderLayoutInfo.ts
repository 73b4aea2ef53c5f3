import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { checkOrderOpeningOrClosing, isWaiting } from '../botTimes';
import { type BotFilterInfo, useBotFilterInfo } from '../filter';
import { OrderCardMode } from '../vocabulary';

/** The parts of a grid's card that are shown. */
export interface CardSections {
  /** The charts, such as where the price stands in the range. */
  chart: boolean;
  params: boolean;
  transactions: boolean;
}

const ALL: CardSections = { chart: true, params: true, transactions: true };

export function gridCardSections(bot: BotOrder, cardMode: BotFilterInfo['cardMode']): CardSections {
  if (!bot.isRunning) return ALL;
  const isMoving = checkOrderOpeningOrClosing(bot.innerStatus);
  const isLarge = cardMode !== OrderCardMode.nanoMode;
  if (isWaiting(bot)) return { chart: false, params: isLarge, transactions: false };
  const isShown = isLarge || isMoving;
  // The chart has its place before the bot begins: if it came later, it would move the buttons under the user's finger.
  return { chart: cardMode === OrderCardMode.fullMode, params: isShown, transactions: isShown };
}

/** Parts of a grid's card that the chosen card mode shows. */
export function useGridOrderLayoutInfo(bot: BotOrder): CardSections {
  const { cardMode } = useBotFilterInfo();
  return gridCardSections(bot, cardMode);
}
