/*
 * Offers the user's favourites in the picker, limited to the quotes that are allowed. `Loaded`
 * waits for the favourites, then the filtered symbols lead to a placeholder, suggestions or the
 * sortable `ItemList`.
 */
import { useMemo } from 'react';
import { TickerPageName } from '@/core/market/marketVocabulary';
import { usePageSymbols } from '@/core/market/symbolListHooks';
import { Loaded } from '@/ui/loading/Loaded';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { useFavourites } from '../hooks/useFavourites';
import { RecommendFavCoins } from '../parts/RecommendFavCoins';
import { ItemList, type PickerListProps } from './ItemList';

interface Props extends PickerListProps {
  isActive: boolean;
  requiredQuotes: readonly string[];
  onAddOtherPairs: () => void;
}

/** The user's favourites among the markets that may be chosen. If there are none, some are suggested. */
export function SymbolPickPage({ isActive, requiredQuotes, onAddOtherPairs, ...list }: Props) {
  const known = useFavourites(isActive);
  const favourites = usePageSymbols(TickerPageName.PICKS);
  // An empty `requiredQuotes` sets no limit. With `['USDT']`, BTC/USDT stays and ETH/BTC goes.
  // Undefined favourites stay undefined, which keeps "not known yet" apart from "none".
  const symbols = useMemo(
    () => favourites?.filter(({ quote }) => requiredQuotes.length === 0 || requiredQuotes.includes(quote)),
    [favourites, requiredQuotes],
  );
  return (
    <Loaded of={known}>
      {() => {
        if (!symbols) return <MarketsPending />;
        // Also reached by a user who has favourites, if none of them has an allowed quote.
        if (symbols.length === 0) return <RecommendFavCoins isActive={isActive} onAddOtherPairs={onAddOtherPairs} />;
        return <ItemList {...list} symbols={symbols} />;
      }}
    </Loaded>
  );
}
