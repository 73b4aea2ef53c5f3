/*
 * Presents the sheet that explains the move and decides when users are invited to it unasked.
 * Confirming the sheet reports the choice and opens the web page, and the move itself begins only
 * when that page asks for it. The daily limit is kept apart from the sheet:
 * `showV1AccountUpdateSheet` reads and writes the stored time and then leaves the showing to its
 * callback. A sheet opened straight through `accountUpdateSheet` therefore neither checks nor
 * changes that time.
 */
import { StyleSheet, View } from 'react-native';
import type { Subscription } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { report } from '@/core/reports/analytics';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { number, recordOf } from '@/lib/common/readers';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { GeneralSheetView } from '@/ui/sheets/GeneralSheetView';
import { type AppSheet, StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { MarkedText } from '@/ui/text/MarkedText';
import { Text } from '@/ui/text/Text';
import { moveGuideUrl } from './addresses';
import { isNewDay } from './day';
import { MigrateReport } from './MigrateReport';
import { isAccountMoving, openAccountUpdate } from './moveAccount';
import { moveIds } from './testIds';

const MOST_HEIGHT = 440;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { gap: 12 },
    text: { fontSize: 14, lineHeight: 20, color: theme.accent },
    warning: { fontWeight: '700', color: theme.red },
    link: { color: theme.primary },
  });

interface SheetProps {
  sheet: AppSheet;
  onConfirm: () => void;
}

function AccountUpdateSheet({ sheet, onConfirm }: SheetProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The sheet is dismissed before navigating, so that it doesn't stay open over the guide. Leaving
  // this way doesn't call `onConfirm`, so no move is started.
  const openGuide = () => {
    sheet.dismissAll();
    report('app_pop_guide_click');
    navigate(MainRouterName.webview, { url: moveGuideUrl() });
  };
  return (
    <GeneralSheetView
      title={$st('manual_upgrade_sheet_title')}
      content={
        <View style={styles.content}>
          <Text style={[styles.text, styles.warning]}>{$st('manual_upgrade_sheet_desc_top')}</Text>
          <Text style={styles.text}>{$st('manual_upgrade_sheet_desc')}</Text>
          <TouchableOpacity testID={moveIds.guide} accessibilityRole="link" hitSlop={12} onPress={openGuide}>
            <MarkedText text={$st('upgrade_sheet_content_link_title')} style={styles.text} markStyle={styles.link} />
          </TouchableOpacity>
        </View>
      }
      cancelText={$st('button_not_now')}
      confirmText={$st('account_move_start')}
      onCancel={sheet.dismissAll}
      onConfirm={() => {
        // Closes the sheet first, because `onConfirm` navigates to another page.
        sheet.dismissAll();
        onConfirm();
      }}
    />
  );
}

/** Opens the sheet that explains the account's move and starts it. */
export function accountUpdateSheet(sheet: AppSheet, remembers: boolean): void {
  // `remembers` is fixed when the sheet opens and travels through the web page's options to the
  // sign-in after the move.
  const start = () => {
    MigrateReport.sheetMigrateUpdate();
    openAccountUpdate({ remembers });
  };
  sheet.present(StackBottomSheetType.custom, <AccountUpdateSheet sheet={sheet} onConfirm={start} />, [MOST_HEIGHT]);
}

const readLast = recordOf({ time: number });

/**
 * Calls `updateCallback` if it is time to invite the user: at most once a day, and not while their account is moving.
 */
export const showV1AccountUpdateSheet = ({ updateCallback }: { updateCallback: () => void }): Subscription =>
  LocalStorageManager.getObject(LocalStorageKey.KEY_UPDATE_ACCOUNT_SHEET, undefined, readLast).subscribe((last) => {
    // The state of the move is checked once the stored time has been read, so a move that began
    // meanwhile still prevents the invitation. With no stored time the user is invited. With a day
    // of 86,400,000 ms, a time noted 86,340,000 ms ago, one minute short, still holds the
    // invitation back.
    if (isAccountMoving.value || !isNewDay(last?.time)) return;
    // Written only when the callback is about to run, so a call that is turned down, say during a
    // move, doesn't put off the next invitation. The write isn't awaited, and the time counts from
    // here, whatever the user then does with the invitation.
    void LocalStorageManager.setObject(LocalStorageKey.KEY_UPDATE_ACCOUNT_SHEET, { time: Date.now() });
    updateCallback();
  });
