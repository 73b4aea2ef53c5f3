import { useEffect } from 'react';
import { BehaviorSubject, combineLatest, map, Subscription } from 'rxjs';
import { ExchangeSymbolCache, type SymbolData } from '@/core/market/ExchangeSymbolCache';
import { isNewListing } from '@/core/market/symbolTags';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { useSubject } from '@/lib/common/streamHooks';

const symbolsOf = (data: SymbolData | undefined): string[] | undefined =>
  data?.allSymbols.filter(isNewListing).map(({ symbol }) => symbol);

/** Dot that marks new listings in one place of the app until the user has seen them there. */
class NewDot {
  readonly isOn = new BehaviorSubject(false);
  /** New listings that the user has seen; nothing until storage has answered. */
  private readonly seen = new BehaviorSubject<readonly string[] | undefined>(undefined);

  constructor(private readonly storageKey: LocalStorageKey) {}

  follow(): Subscription {
    const following = new Subscription();
    const stored = LocalStorageManager.getObject<unknown>(this.storageKey, []);
    following.add(stored.subscribe((seen) => this.seen.next(Array.isArray(seen) ? seen : [])));
    const unseen = combineLatest([this.seen, ExchangeSymbolCache.spot.data]).pipe(
      map(([seen, data]) => seen !== undefined && (symbolsOf(data) ?? []).some((symbol) => !seen.includes(symbol))),
    );
    following.add(unseen.subscribe((isOn) => this.isOn.next(isOn)));
    return following;
  }

  /** Marks all new listings as seen. Does nothing before the markets are known: an empty list must not be stored. */
  readonly setRead = (): void => {
    const symbols = symbolsOf(ExchangeSymbolCache.spot.getCachedSymbolData());
    if (!symbols || !this.seen.value) return;
    this.seen.next(symbols);
    void LocalStorageManager.setObject(this.storageKey, symbols);
  };
}

const bottomTab = new NewDot(LocalStorageKey.KEY_HOME_TAB_READ_NEW_LISTING_SYMBOLS);
const topTab = new NewDot(LocalStorageKey.KEY_MARKET_TOP_TAB_READ_NEW_LISTING_SYMBOLS);

/** Follows new listings while the app's tabs are there. Called in one place only. */
export function useMarketsNewListingInitial(): void {
  useEffect(() => {
    const following = [bottomTab.follow(), topTab.follow()];
    return () => {
      for (const each of following) each.unsubscribe();
    };
  }, []);
}

/**
 * Whether there are new listings that the user hasn't seen yet: for the MARKET tab, and for its page of new listings.
 */
export const useMarketsNewListing = () => ({
  marketNewDot: useSubject(bottomTab.isOn),
  setMarketNewDotRead: bottomTab.setRead,
  marketNewListingTopTabNewDot: useSubject(topTab.isOn),
  setMarketNewListingTopTabNewDotRead: topTab.setRead,
});

/** Marks new listings as seen when their page opens, and also those that come while it is open. */
export function useReadOnFocus(isFocused: boolean, isOn: boolean, setRead: () => void): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: news that comes is read as well
  useEffect(() => {
    if (isFocused) setRead();
  }, [isFocused, isOn, setRead]);
}
