/*
 * Fills the app sheet with a title, a text and a row of buttons. The opener takes the height out
 * of its options and passes the rest to the body component, which turns each action into a button.
 * Only the text sits in the scroll view, so a long one scrolls while title and buttons stay in
 * view.
 */
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ButtonRow } from '../buttons/ButtonRow';
import { Text } from '../text/Text';
import { SheetScrollView } from './DragArea';
import { SheetTitle } from './SheetTitle';
import { type AppSheet, StackBottomSheetType } from './StackBottomSheet';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 24, paddingBottom: AppConstants.bottomOffset },
    text: { fontSize: 14, lineHeight: 20, color: theme.c_292C33_FFFFFF },
    buttons: { paddingTop: 20 },
  });

interface TextSheet {
  title: string;
  desc: string;
  /**
   * Without `primary` a button gets the `cancelV2` look. `action` is handed on unchanged as the
   * press handler, and nothing here adds a call that closes the sheet.
   */
  actions: readonly { text: string; primary?: boolean; action?: () => void }[];
  /**
   * The only stop the sheet is given; 380 when left out.
   */
  height?: number;
}

function TextBody({ title, desc, actions }: TextSheet) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.body}>
      <SheetTitle title={title} />
      <SheetScrollView fits>
        <Text style={styles.text}>{desc}</Text>
      </SheetScrollView>
      <ButtonRow
        style={styles.buttons}
        buttons={actions.map(({ text, primary, action }) => ({
          text,
          type: primary ? 'primary' : 'cancelV2',
          onPress: action,
        }))}
      />
    </View>
  );
}

/** Shows a text with buttons in the app sheet. The actions of the buttons must close it. */
export const openBaseTextSheet = (appSheet: AppSheet, { height = 380, ...texts }: TextSheet): void =>
  appSheet.present(StackBottomSheetType.custom, <TextBody {...texts} />, [height]);
