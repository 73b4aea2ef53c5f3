/*
 * Draws a titled page with a list of rows, each of which calls its own onPress. It keeps no state:
 * the caller owns the rows and the refresh state, and has to update both after onRefresh is
 * called.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '@/core/theme/useTheme';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { RefreshFlatList, type RefreshState } from '@/ui/lists/RefreshFlatList';
import { RowJumpView } from '@/ui/rows/RowJumpView';

/**
 * Colour and top inset are known only while drawing, so they are added inline below.
 */
const styles = StyleSheet.create({ page: { flex: 1 }, list: { padding: 16, gap: 12 } });

interface Props {
  title: string;
  rows: readonly { key: string; testID: string; text: string; onPress: () => void }[];
  refreshState: RefreshState;
  onRefresh: () => void;
  /** Stands in place of the rows when there are none. */
  emptyText?: string;
}

/** A page of cards that each open another page. Pulling the list down loads it again. */
export function JumpListPage({ title, rows, refreshState, onRefresh, emptyText }: Props) {
  const theme = useTheme();
  // The page pads itself by this inset, which keeps the header clear of the status bar or a notch.
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top, backgroundColor: theme.c_F8F9FB_000000 }]}>
      <NavigationHeader title={title} />
      <RefreshFlatList
        data={rows}
        refreshState={refreshState}
        onHeaderRefresh={onRefresh}
        contentContainerStyle={styles.list}
        footerEmptyDataText={emptyText}
        renderItem={({ item: { testID, text, onPress } }) => (
          <RowJumpView testID={testID} text={text} onClick={onPress} />
        )}
      />
    </View>
  );
}
