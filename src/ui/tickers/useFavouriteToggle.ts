import { useCallback } from 'react';
import { AccountManager } from '@/core/account/AccountManager';
import { isFavoriteSymbol } from '@/core/account/accountInfoSlice';
import { AppHapticType, hapticTrigger } from '@/core/haptics';
import { useStr } from '@/core/i18n/useTranslators';
import { AppState } from '@/core/store/AppState';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { ProgressHud } from '../overlays/ProgressHud';
import { toast } from '../overlays/toast';

/** Marks a market as a favourite, or takes the mark away. */
export function useFavouriteToggle(): (symbol: SymbolRecord) => void {
  const $st = useStr();
  return useCallback(
    ({ base, quote }) => {
      const { accountInfo } = AppState.getState();
      if (!accountInfo.favoriteSymbols) return;
      const isFavourite = isFavoriteSymbol(accountInfo, base, quote);
      const { removeFavoriteSymbol, addFavoriteSymbol } = AccountManager.shared;
      hapticTrigger(AppHapticType.sheetTip);
      const change = (isFavourite ? removeFavoriteSymbol : addFavoriteSymbol)(base, quote);
      ProgressHud.during(change).subscribe({
        next: () => toast($st(isFavourite ? 'unfavor_success' : 'favor_success')),
        error: () => toast($st('network_error')),
      });
    },
    [$st],
  );
}
