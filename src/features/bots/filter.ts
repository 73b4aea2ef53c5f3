import { BehaviorSubject } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { useSubject } from '@/lib/common/streamHooks';
import { OrderCardMode, OrderPairType } from './vocabulary';

/** Which running bots the list shows, and how much of each. It outlives the page; the card mode outlives the run too. */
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

  /** Whoever makes a new bot sees it, whatever was filtered before. */
  showAll: (): void => BotFilterProvider.setBotFilterInfo(EVERYTHING),

  /** Takes up the card mode of the last run. */
  restore(): void {
    LocalStorageManager.getItem(LocalStorageKey.ORDER_CARD_MODE).subscribe((cardMode) => {
      if (isCardMode(cardMode)) info.next({ ...info.value, cardMode });
    });
  },
};

export const useBotFilterInfo = (): BotFilterInfo => useSubject(info);
