import { useCallback, useEffect, useState } from 'react';
import { AccountManager } from '@/core/account/AccountManager';
import { useAppSelector } from '@/core/store/AppState';

/** Whether the user has favourites, once that is known; and whether their service was asked in vain. */
export function useFavourites(isActive: boolean) {
  const isInitialized = useAppSelector(({ accountInfo }) => accountInfo.isInitialized);
  const count = useAppSelector(({ accountInfo }) => accountInfo.favoriteSymbols?.length);
  const areUnknown = isInitialized && count === undefined;
  const [wasAnswered, setAnswered] = useState(false);
  const ask = useCallback(() => {
    setAnswered(false);
    AccountManager.shared.refreshFavoriteSymbols(undefined, () => setAnswered(true));
  }, []);
  // The account may have been opened while their service didn't answer.
  useEffect(() => {
    if (isActive && areUnknown) ask();
  }, [isActive, areUnknown, ask]);
  const hasFavourites = isInitialized && count !== undefined ? count > 0 : undefined;
  return { data: hasFavourites, failure: areUnknown && wasAnswered, reload: ask };
}
