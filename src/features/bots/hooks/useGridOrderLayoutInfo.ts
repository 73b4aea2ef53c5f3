import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { checkOrderOpeningOrClosing, isWaiting } from '../botTimes';
import { type BotFilterInfo, useBotFilterInfo } from '../filter';
import { OrderCardMode } from '../vocabulary';

/** The parts of a grid's card that are shown. */
export interface CardSections {
  /** Where the price stands in the range. */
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
  // A bot that has begun mustn't move the buttons under people's fingers: the chart has its place before.
  return { chart: cardMode === OrderCardMode.fullMode, params: isShown, transactions: isShown };
}

/** What the chosen card mode shows of a grid. */
export function useGridOrderLayoutInfo(bot: BotOrder): CardSections {
  const { cardMode } = useBotFilterInfo();
  return gridCardSections(bot, cardMode);
}
