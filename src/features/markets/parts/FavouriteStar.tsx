/*
 * Draws a star that adds a market to the favourites or removes it, with a spinner while the change
 * runs. The star's look comes from the store, while the busy flag belongs to this one component. A
 * press starts the change through flipFavourite, and its outcome appears as a toast. Because the
 * flag isn't tied to a market, a row reused for another market without a key would show the
 * spinner there.
 */
import { useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { finalize } from 'rxjs';
import { isFavoriteSymbol } from '@/core/account/accountInfoSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import { useTheme } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/loading/Spinner';
import { toast } from '@/ui/overlays/toast';
import { flipFavourite } from '@/ui/tickers/useFavouriteToggle';
import { marketIds } from '../testIds';

const GOLD = '#FFAD14';

const styles = StyleSheet.create({
  star: { width: 44, height: '100%', alignItems: 'center', justifyContent: 'center' },
});

interface Props {
  symbol: SymbolRecord;
  style?: StyleProp<ViewStyle>;
}

/** Star at the end of a market's row. Rows that can change their market have to give it a key. */
export function FavouriteStar({ symbol, style }: Props) {
  const theme = useTheme();
  const $st = useStr();
  const [isBusy, setBusy] = useState(false);
  const isFavourite = useAppSelector(({ accountInfo }) => isFavoriteSymbol(accountInfo, symbol.base, symbol.quote));
  const flip = () => {
    // Presses during a change are ignored, and flipFavourite may itself return nothing; in both
    // cases the star stays as it is.
    const flipped = isBusy ? undefined : flipFavourite(symbol);
    if (!flipped) return;
    // The toast needs the state from before the press, since the store may have changed by the
    // time the answer comes.
    const { wasFavourite, change } = flipped;
    // Has to come before the subscription: a change that ended at once would otherwise clear the
    // flag first and leave the star busy.
    setBusy(true);
    // finalize runs on success and on failure, so the spinner goes away in both cases.
    change.pipe(finalize(() => setBusy(false))).subscribe({
      next: () => toast($st(wasFavourite ? 'unfavor_success' : 'favor_success')),
      error: () => toast($st(wasFavourite ? 'unfavor_failed' : 'favor_failed')),
    });
  };
  const pair = `${symbol.baseDisplay}/${symbol.quote}`;
  return (
    <TouchableOpacity
      testID={marketIds.star(symbol.symbol)}
      accessibilityLabel={$st(isFavourite ? 'market_remove_favorite' : 'market_add_favorite', { pair })}
      accessibilityState={{ busy: isBusy }}
      style={[styles.star, style]}
      onPress={flip}
    >
      {isBusy ? (
        <Spinner size={16} color={theme.accentSub} />
      ) : (
        <Icon name={isFavourite ? 'starSolid' : 'star'} size={18} color={isFavourite ? GOLD : theme.secondary} />
      )}
    </TouchableOpacity>
  );
}
