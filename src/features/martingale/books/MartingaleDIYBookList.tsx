import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useTheme } from '@/core/theme/useTheme';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { RowJumpView } from '@/ui/rows/RowJumpView';
import { martingaleIds } from '../testIds';
import { useBooks } from './useBooks';

const styles = StyleSheet.create({ page: { flex: 1 }, list: { padding: 16, gap: 12 } });

/** The ladders that the user has saved. */
export default function MartingaleDIYBookList() {
  const theme = useTheme();
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const { type, onSelected } = useRouteParams<'MartingaleDIYBookList'>();
  const { list, state, refresh } = useBooks(type);
  return (
    <View style={[styles.page, { paddingTop: top, backgroundColor: theme.c_F8F9FB_000000 }]}>
      <NavigationHeader title={$st('martingale_DIY_book_menu_title')} />
      <RefreshFlatList
        data={list}
        refreshState={state}
        onHeaderRefresh={refresh}
        keyExtractor={({ favourite_id }) => favourite_id}
        contentContainerStyle={styles.list}
        footerEmptyDataText={$st('martingale_DIY_setting_book_empty')}
        ListFooterComponentStyle={list.length > 0 && { display: 'none' }}
        renderItem={({ item }) => (
          <RowJumpView testID={martingaleIds.book(item.title)} text={item.title} onClick={() => onSelected?.(item)} />
        )}
      />
    </View>
  );
}
