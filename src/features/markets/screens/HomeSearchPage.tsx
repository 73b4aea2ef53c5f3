/*
 * Searches coins and experts with one typed text. The text lives in `useSymbolSearch`, which gives
 * the found markets, and `useFoundPeople` filters the experts by the same text. While the text is
 * empty, the page shows earlier searches and suggested coins instead of results. Choosing a found
 * market stores its coin in the history and then opens the market.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useMemo, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useExperts } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { useSearchHistory } from '@/core/storage/useSearchHistory';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { SearchHeader } from '@/ui/headers/SearchHeader';
import type { ClearButtonTextInputHandle } from '@/ui/inputs/ClearButtonTextInput';
import { SearchHistory } from '@/ui/selectors/SearchHistory';
import { Text } from '@/ui/text/Text';
import { openMarket } from '../openMarket';
import { FavHotSpotCoins } from '../search/FavHotSpotCoins';
import { FoundSymbols } from '../search/FoundSymbols';
import { KOLElement } from '../search/KOLElement';
import { useSymbolSearch } from '../search/useSymbolSearch';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    start: { paddingBottom: 20 },
    title: { marginTop: 20, marginBottom: 12, marginLeft: 16, fontSize: 16, fontWeight: '700', color: theme.accent },
  });

/** Experts whose name contains the text. */
function useFoundPeople(text: string) {
  const experts = useExperts();
  return useMemo(() => {
    // Spaces at the ends and upper case don't matter: " Bob " looks for "bob". Text made only of
    // spaces becomes empty and finds nobody. Without that check it would find everyone, because
    // each name contains the empty string.
    const wanted = text.trim().toLowerCase();
    return wanted ? experts.filter(({ display_name: name = '' }) => name.toLowerCase().includes(wanted)) : [];
  }, [experts, text]);
}

/** Search of the whole app: for coins, and for experts. */
export default function HomeSearchPage() {
  const { coinOnly = false } = useRouteParams<'HomeSearchPage'>();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation();
  const field = useRef<ClearButtonTextInputHandle>(null);
  const { text, setText, found } = useSymbolSearch(true);
  // Hooks must run in every render, so a search for coins only passes an empty text, which finds
  // nobody, rather than skipping the call.
  const people = useFoundPeople(coinOnly ? '' : text);
  // The default treats a history that isn't known yet like an empty one, so its block is simply
  // left out. The page for spot market searches uses the same storage key, so both share one
  // history.
  const { names = [], remember, clear } = useSearchHistory(LocalStorageKey.KEY_SPOT_SEARCH_HISTORY);
  const open = useCallback(
    (symbol: SymbolRecord) => {
      // After an earlier tap, the market's page may be about to open.
      if (!navigation.isFocused()) return;
      // The coin's display name is stored, not what was typed. A tap on the history therefore
      // searches for the full name.
      remember(symbol.baseDisplay);
      openMarket(symbol);
    },
    [navigation, remember],
  );
  const searchAgain = (name: string) => {
    // The header isn't given the text as a prop, so the field and the search are set separately.
    // With only one of them set, the field could show one text and the results belong to another.
    field.current?.setText(name);
    setText(name);
  };
  // This is `false` when nobody was found, which is why `undefined` is put in its place where it
  // is passed as the footer.
  const experts = people.length > 0 && (
    <View>
      <Text role="heading" style={styles.title}>
        {$st('search_people')}
      </Text>
      {people.map((person) => (
        <KOLElement key={person.user_id} person={person} />
      ))}
    </View>
  );
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <SearchHeader
        ref={field}
        searchHint={$st(coinOnly ? 'search_coin_placeholder' : 'search_coin_kol_placeholder')}
        onSearchChanged={setText}
      />
      {text !== '' ? (
        <FoundSymbols symbols={found} onClick={open} footer={experts || undefined} />
      ) : (
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.start}>
          {names.length > 0 && (
            <SearchHistory title={$st('market_spot_history')} names={names} onPress={searchAgain} onClear={clear} />
          )}
          <FavHotSpotCoins />
        </ScrollView>
      )}
    </View>
  );
}
