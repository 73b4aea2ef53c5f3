import { useEffect } from 'react';
import { BehaviorSubject, combineLatest, map, Subscription } from 'rxjs';
import { ExchangeSymbolCache, type SymbolData } from '@/core/market/ExchangeSymbolCache';
import { isNewListing } from '@/core/market/symbolTags';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { useSubject } from '@/lib/common/streamHooks';

const symbolsOf = (data: SymbolData | undefined): string[] | undefined =>
  data?.allSymbols.filter(isNewListing).map(({ symbol }) => symbol);

/** A mark that some new listing hasn't been seen yet from one place of the app. */
class NewDot {
  readonly isOn = new BehaviorSubject(false);
  /** Nothing until storage has answered. */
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

  /** Does nothing before the markets are known: an empty list must not be stored as seen. */
  readonly setRead = (): void => {
    const symbols = symbolsOf(ExchangeSymbolCache.spot.getCachedSymbolData());
    if (!symbols || !this.seen.value) return;
    this.seen.next(symbols);
    void LocalStorageManager.setObject(this.storageKey, symbols);
  };
}

const bottomTab = new NewDot(LocalStorageKey.KEY_HOME_TAB_READ_NEW_LISTING_SYMBOLS);
const topTab = new NewDot(LocalStorageKey.KEY_MARKET_TOP_TAB_READ_NEW_LISTING_SYMBOLS);

/** Runs as long as the tabs are there, in one place. */
export function useMarketsNewListingInitial(): void {
  useEffect(() => {
    const following = [bottomTab.follow(), topTab.follow()];
    return () => {
      for (const each of following) each.unsubscribe();
    };
  }, []);
}

/** Whether the MARKET tab has new listings that weren't seen yet, and its page of new listings. */
export const useMarketsNewListing = () => ({
  marketNewDot: useSubject(bottomTab.isOn),
  setMarketNewDotRead: bottomTab.setRead,
  marketNewListingTopTabNewDot: useSubject(topTab.isOn),
  setMarketNewListingTopTabNewDotRead: topTab.setRead,
});

/** Marks as read when the page is opened, and also when the news comes only while it is open. */
export function useReadOnFocus(isFocused: boolean, isOn: boolean, setRead: () => void): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: news that comes is read as well
  useEffect(() => {
    if (isFocused) setRead();
  }, [isFocused, isOn, setRead]);
}
