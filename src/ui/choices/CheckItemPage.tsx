/*
 * Shows a full-screen question whose title, answers and callback all come from the route params. A
 * press on an answer runs choose, which leaves the page unless the item is disabled and then hands
 * the item to onCheck. The round button at the bottom leaves without calling onCheck, so the
 * opener gets no answer in that case. The page keeps no selection of its own: the mark follows
 * checkedId.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { useGoBack } from '../headers/NavigationHeader';
import { headerIds } from '../headers/testIds';
import { Icon } from '../icons/Icon';
import { CenterTitleText } from '../text/CenterTitleText';
import { type CheckItem, CheckItemView } from './CheckItemView';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.c_FFFFFF_000000 },
    body: { flexGrow: 1, justifyContent: 'center', padding: 24, gap: 18 },
    title: { marginBottom: 12 },
    close: {
      alignSelf: 'center',
      width: 54,
      height: 54,
      borderRadius: 27,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.divider,
    },
  });

export interface CheckItemPageParams {
  title?: string;
  checkedId?: CheckItem['id'];
  itemList: readonly CheckItem[];
  /** Called after the page has closed. For an item with `disable` the page stays open. */
  onCheck: (item: CheckItem) => void;
}

/** A page that asks one question with a few large answers. */
export function CheckItemPage() {
  // The types can't guarantee at run time that a route was opened with these params, hence the
  // empty list here and the optional call of onCheck below.
  const { title, checkedId, itemList = [], onCheck } = useRouteParams<CheckItemPageParams>();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top, bottom } = useSafeAreaInsets();
  const goBack = useGoBack();
  const choose = (item: CheckItem) => {
    // Going back comes first, so that a page opened by onCheck isn't the one that gets closed. A
    // disabled item is still reported.
    if (!item.disable) goBack();
    onCheck?.(item);
  };
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: bottom + 50 }]}>
      <ScrollView contentContainerStyle={styles.body}>
        <CenterTitleText text={title} style={styles.title} />
        {itemList.map((item) => (
          <CheckItemView key={item.id} data={item} checked={item.id === checkedId} onPress={() => choose(item)} />
        ))}
      </ScrollView>
      <TouchableOpacity
        testID={headerIds.close}
        accessibilityLabel={$st('close_page')}
        style={styles.close}
        onPress={goBack}
      >
        <Icon name="close" size={24} />
      </TouchableOpacity>
    </View>
  );
}
