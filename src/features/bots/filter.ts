import { BehaviorSubject } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { useSubject } from '@/lib/common/streamHooks';
import { OrderCardMode, OrderPairType } from './vocabulary';

/**
 * Filter of the list of running bots, and how much its cards tell. It is kept after the page has closed; the card mode
 * even for the next run of the app.
 */
export interface BotFilterInfo {
  cardMode: OrderCardMode;
  orderPairType: OrderPairType;
  orderType: 'all' | readonly string[];
}

const EVERYTHING = { orderPairType: OrderPairType.all, orderType: 'all' } as const;

const info = new BehaviorSubject<BotFilterInfo>({ cardMode: OrderCardMode.fullMode, ...EVERYTHING });

const isCardMode = (mode: unknown): mode is OrderCardMode => Object.values<unknown>(OrderCardMode).includes(mode);

export const BotFilterProvider = {
  setBotFilterInfo(change: Partial<BotFilterInfo>): void {
    info.next({ ...info.value, ...change });
    if (change.cardMode) void LocalStorageManager.setItem(LocalStorageKey.ORDER_CARD_MODE, change.cardMode);
  },

  /** Removes the filter, so that a user who makes a new bot sees it. */
  showAll: (): void => BotFilterProvider.setBotFilterInfo(EVERYTHING),

  /** Restores the card mode that the user had chosen in the last run of the app. */
  restore(): void {
    LocalStorageManager.getItem(LocalStorageKey.ORDER_CARD_MODE).subscribe((cardMode) => {
      if (isCardMode(cardMode)) info.next({ ...info.value, cardMode });
    });
  },
};

export const useBotFilterInfo = (): BotFilterInfo => useSubject(info);
