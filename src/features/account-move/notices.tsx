/*
 * Shows a short text with marked parts in a bottom sheet that one button closes. A message key is
 * turned into a function that takes a page's sheet and presents the notice on it, so each exported
 * notice is that function for one key.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { GeneralSheetView } from '@/ui/sheets/GeneralSheetView';
import { type AppSheet, StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { MarkedText } from '@/ui/text/MarkedText';

const MOST_HEIGHT = 320;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { fontSize: 14, lineHeight: 20, color: theme.accent },
    mark: { color: theme.primary, textDecorationLine: 'underline' },
  });

function Notice({ sheet, text }: { sheet: AppSheet; text: MessageKey }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <GeneralSheetView
      title={$st('waring')}
      content={<MarkedText text={$st(text)} style={styles.text} markStyle={styles.mark} />}
      confirmText={$st('trade_got_it')}
      onConfirm={sheet.dismissAll}
    />
  );
}

/**
 * The key is bound first and the sheet later, because a sheet comes from the component that shows
 * the notice. The same sheet goes into the notice, so that its button can dismiss it.
 */
const noticeOf =
  (text: MessageKey) =>
  (sheet: AppSheet): void =>
    sheet.present(StackBottomSheetType.custom, <Notice sheet={sheet} text={text} />, [MOST_HEIGHT]);

/** Sheet that tells users of a moved account where they find their earlier bots and orders. */
export const updateHistorySheet = noticeOf('upgrade_history_sheet_hint_title');

/** Sheet for users whose account was moved without asking them. */
export const forceUpdateSheet = noticeOf('force_update_finish_sheet_content');
