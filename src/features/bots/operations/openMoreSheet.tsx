/*
 * Shows a list of bot actions in a bottom sheet, with a title, an optional explanation and a close
 * button. The caller supplies the operations and the sheet to present on, and pressing a row runs
 * its operation.
 */
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import type { Desk, Operation } from '../BotKind';
import { ActionSheetItem } from './ActionSheetItem';

/**
 * `flexShrink` lets the sheet's content give way when the list is taller than the sheet allows.
 * The foot adds the device's bottom offset so that the button keeps clear of the screen's edge.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { flexShrink: 1 },
    rows: { paddingHorizontal: 24 },
    text: { marginBottom: 8, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    foot: { alignItems: 'center', paddingTop: 17, paddingBottom: AppConstants.bottomOffset + 4 },
  });

interface MoreSheetProps {
  operations: readonly Operation[];
  title?: string;
  /** Reason why these actions are offered. */
  text?: string;
}

/**
 * Rows are keyed by the operation's type, so a list must not hold two operations of the same type.
 * The close button stands outside the scrolling part and stays in view however long the list is.
 */
function MoreSheet({ operations, title, text }: MoreSheetProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  return (
    <View style={styles.sheet}>
      <SheetScrollView fits contentContainerStyle={styles.rows}>
        <SheetTitle title={title ?? $st('fsa_action_sheet_more')} />
        {text && <Text style={styles.text}>{text}</Text>}
        {operations.map((operation) => (
          <ActionSheetItem key={operation.type} operation={operation} />
        ))}
      </SheetScrollView>
      <View style={styles.foot}>
        <PButton type="close" onPress={sheet.dismissAll} />
      </View>
    </View>
  );
}

/** Opens a sheet with the actions on a bot that have no button on its card. */
export const openMoreSheet = (
  operations: readonly Operation[],
  { sheet }: Pick<Desk, 'sheet'>,
  texts: Pick<MoreSheetProps, 'title' | 'text'> = {},
): void => sheet.present(StackBottomSheetType.custom, <MoreSheet operations={operations} {...texts} />, ['80%']);
