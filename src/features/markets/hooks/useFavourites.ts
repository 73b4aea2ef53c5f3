import { useCallback, useEffect, useState } from 'react';
import { AccountManager } from '@/core/account/AccountManager';
import { useAppSelector } from '@/core/store/AppState';

/** Whether the user has favourites; nothing until that is known. `failure` says that the service didn't tell. */
export function useFavourites(isActive: boolean) {
  const isInitialized = useAppSelector(({ accountInfo }) => accountInfo.isInitialized);
  const count = useAppSelector(({ accountInfo }) => accountInfo.favoriteSymbols?.length);
  const areUnknown = isInitialized && count === undefined;
  const [wasAnswered, setAnswered] = useState(false);
  const ask = useCallback(() => {
    setAnswered(false);
    AccountManager.shared.refreshFavoriteSymbols(undefined, () => setAnswered(true));
  }, []);
  // The service may not have answered when the favourites were first read, so it is asked again.
  useEffect(() => {
    if (isActive && areUnknown) ask();
  }, [isActive, areUnknown, ask]);
  const hasFavourites = isInitialized && count !== undefined ? count > 0 : undefined;
  return { data: hasFavourites, failure: areUnknown && wasAnswered, reload: ask };
}
