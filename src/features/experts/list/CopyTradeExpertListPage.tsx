/*
 * Lists the experts from the store and narrows the list as the user types. The search text is the
 * page's only state, and `findExperts` applies it anew in each render, so nothing has to be kept
 * in step when the experts change.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useExperts } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { NavSearchBar } from '@/ui/headers/NavSearchBar';
import { ListNotice } from '@/ui/lists/ListNotice';
import { ExpertsPending } from '../screens/ExpertsPending';
import { CopyTradeItemView } from './CopyTradeItemView';
import { findExperts } from './findExperts';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bgSub },
    list: { paddingTop: 12, paddingBottom: 40 },
    none: { paddingTop: 80 },
  });

/** Page that lists the experts whose bots can be copied. */
export default function CopyTradeExpertListPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The page draws its own search header, so it has to keep clear of the status bar itself.
  const { top } = useSafeAreaInsets();
  // An empty list here means that there are no experts to search, and `ExpertsPending` takes the
  // place of the list. A search without a match is a different case, which the list answers with
  // its own notice.
  const experts = useExperts();
  // While this is empty, an empty result shows no notice, as the user hasn't looked for anybody.
  const [search, setSearch] = useState('');
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavSearchBar
        title={$st('expert_list_title')}
        placeholder={$st('expert_list_search_empty_hint')}
        onTextChanged={setSearch}
      />
      {experts.length === 0 ? (
        <ExpertsPending />
      ) : (
        <FlatList
          data={findExperts(experts, search)}
          keyExtractor={({ user_id }) => user_id}
          renderItem={({ item }) => <CopyTradeItemView expert={item} />}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.list}
          ListEmptyComponent={search ? <ListNotice text={$st('expert_list_none')} style={styles.none} /> : undefined}
        />
      )}
    </View>
  );
}
