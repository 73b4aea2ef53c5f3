/*
 * Finds a spot or futures market by typed text. `fromSpot` selects the markets searched, the
 * stored history and the wording together. An empty text shows the history or a hint, any other
 * text shows the results. A choice is remembered and then either returned to the page that asked
 * through `onSelect` or opened directly.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { useSearchHistory } from '@/core/storage/useSearchHistory';
import { useTheme } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { SearchHeader } from '@/ui/headers/SearchHeader';
import type { ClearButtonTextInputHandle } from '@/ui/inputs/ClearButtonTextInput';
import { SearchHistory } from '@/ui/selectors/SearchHistory';
import { openMarket } from '../openMarket';
import { FoundSymbols, SearchNotice } from '../search/FoundSymbols';
import { useSymbolSearch } from '../search/useSymbolSearch';

/**
 * These texts are translation keys, and `as const` keeps them as exact literals. Spot and futures
 * have separate storage keys, so the names of one never appear in the history of the other.
 */
const SPOT = {
  history: LocalStorageKey.KEY_SPOT_SEARCH_HISTORY,
  title: 'market_spot_history',
  hint: 'search_coin_placeholder',
} as const;
const FUTURES = {
  history: LocalStorageKey.KEY_FUTURES_SEARCH_HISTORY,
  title: 'market_futures_history',
  hint: 'search_swap_coin_placeholder',
} as const;

const styles = StyleSheet.create({ page: { flex: 1 } });

/** Page that finds a market by its coin, either for the page that opened it or to open the market's own page. */
export default function SymbolSearchPage() {
  // Opened without `fromSpot`, the page searches spot markets.
  const { fromSpot = true, requiredQuotes, onSelect } = useRouteParams<'SymbolSearch'>();
  const kind = fromSpot ? SPOT : FUTURES;
  const theme = useTheme();
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation();
  const field = useRef<ClearButtonTextInputHandle>(null);
  const { text, setText, found } = useSymbolSearch(fromSpot, requiredQuotes);
  const { names, remember, clear } = useSearchHistory(kind.history);
  const choose = useCallback(
    (symbol: SymbolRecord) => {
      // The page may be closing after an earlier tap.
      if (!navigation.isFocused()) return;
      // Stands before the branch, so the coin enters the history whether the market is opened or
      // handed back.
      remember(symbol.baseDisplay);
      if (!onSelect) return openMarket(symbol);
      // The order matters. The symbol picker passes its `pick` as `onSelect`, and that ignores
      // calls while the picker isn't focused. If `onSelect` ran before this page closed, the
      // choice would be lost.
      navigation.goBack();
      onSelect(symbol);
    },
    [navigation, remember, onSelect],
  );
  const searchAgain = (name: string) => {
    // Sets what the field shows, while the next line sets what is searched. Both are needed, since
    // the header doesn't receive the text as a prop.
    field.current?.setText(name);
    setText(name);
  };
  // `undefined` names mean that the history isn't known yet, which differs from an empty one.
  // Without this check, the hint for an empty history could flash up before the names appear.
  const showsHistory = text === '' && names !== undefined;
  return (
    <View style={[styles.page, { paddingTop: top, backgroundColor: theme.bg }]}>
      <SearchHeader ref={field} searchHint={$st(kind.hint)} onSearchChanged={setText} />
      {text !== '' && <FoundSymbols symbols={found} onClick={choose} />}
      {showsHistory && names.length === 0 && <SearchNotice text={$st('symbol_search_empty_hint')} />}
      {showsHistory && names.length > 0 && (
        <SearchHistory title={$st(kind.title)} names={names} onPress={searchAgain} onClear={clear} />
      )}
    </View>
  );
}
