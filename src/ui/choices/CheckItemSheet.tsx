/*
 * Builds the body of a question sheet, an optional text above the answers, and hands it with the
 * title to SheetContentWrap. A chosen item goes straight to onCheck, and onClose isn't called here
 * on a choice, so a sheet that should close after an answer must be closed by the caller.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SheetContentWrap } from '../sheets/SheetContentWrap';
import { Text } from '../text/Text';
import { type CheckItem, CheckItemView } from './CheckItemView';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { marginTop: 15, fontSize: 16, lineHeight: 22, color: theme.colorTextAccent },
    items: { marginTop: 24, gap: 24 },
  });

interface Props {
  title?: string;
  content?: string;
  /**
   * Compared strictly with each item's id: 1 doesn't mark an item with the id '1'.
   */
  checkedId?: CheckItem['id'];
  itemList: readonly CheckItem[];
  onCheck: (item: CheckItem) => void;
  onClose?: () => void;
}

/** Content of a sheet that asks one question with a few large answers. */
export function CheckItemSheet({ title = '', content, checkedId, itemList, onCheck, onClose }: Props) {
  const styles = useStyle(createStyles);
  const body = (
    <View>
      {content !== undefined && <Text style={styles.content}>{content}</Text>}
      <View role="radiogroup" style={styles.items}>
        {itemList.map((item) => (
          <CheckItemView key={item.id} data={item} checked={item.id === checkedId} onPress={() => onCheck(item)} />
        ))}
      </View>
    </View>
  );
  return <SheetContentWrap title={title} content={body} onClose={onClose} />;
}
