/*
 * Frames the pages for choosing a coin: a title and a search field, with the caller's list below.
 * It doesn't keep the typed text; each change goes to `onSearch`, and the caller passes the
 * shortened list back as `children`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { SearchHeader } from '@/ui/headers/SearchHeader';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ page: { flex: 1, backgroundColor: theme.bg }, search: { paddingBottom: 10 } });

/** Page on which the user chooses a coin from a list, with a field that shortens the list. */
export function ChoosePage({ onSearch, children }: { onSearch: (text: string) => void; children: ReactNode }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The inset is padding of the page itself, so the header starts below the status bar while the
  // background still fills the space behind it.
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationHeader title={$st('buy_crypto_choose_asset_title')} />
      <SearchHeader
        autoFocus={false}
        showCancel={false}
        style={styles.search}
        searchHint={$st('search_coin_placeholder')}
        onSearchChanged={onSearch}
      />
      {children}
    </View>
  );
}
