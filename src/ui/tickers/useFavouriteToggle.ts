import { useCallback } from 'react';
import type { Observable } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { isFavoriteSymbol } from '@/core/account/accountInfoSlice';
import { AppHapticType, hapticTrigger } from '@/core/haptics';
import { useStr } from '@/core/i18n/useTranslators';
import { AppState } from '@/core/store/AppState';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { ProgressHud } from '../overlays/ProgressHud';
import { toast } from '../overlays/toast';

/** Adds a market to the favourites, or removes it. Does nothing while the favourites aren't known. */
export function flipFavourite({ base, quote }: PairName) {
  const { accountInfo } = AppState.getState();
  if (!accountInfo.favoriteSymbols) return undefined;
  const wasFavourite = isFavoriteSymbol(accountInfo, base, quote);
  const { removeFavoriteSymbol, addFavoriteSymbol } = AccountManager.shared;
  hapticTrigger(AppHapticType.sheetTip);
  const change: Observable<unknown> = (wasFavourite ? removeFavoriteSymbol : addFavoriteSymbol)(base, quote);
  return { wasFavourite, change };
}

/**
 * Adds a market to the favourites or removes it, as `flipFavourite` does. The busy indicator covers the page until the
 * service has answered.
 */
export function useFavouriteToggle(): (symbol: PairName) => void {
  const $st = useStr();
  return useCallback(
    (symbol) => {
      const flip = flipFavourite(symbol);
      if (!flip) return;
      ProgressHud.during(flip.change).subscribe({
        next: () => toast($st(flip.wasFavourite ? 'unfavor_success' : 'favor_success')),
        error: () => toast($st('network_error')),
      });
    },
    [$st],
  );
}
