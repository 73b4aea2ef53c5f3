/*
 * Shows an invitation to bind an authenticator, with a box to stop further ones. The tick is kept
 * in state for display and written to local storage with each change, while both buttons close the
 * dialog through `onClose`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { AlertDialog } from '@/ui/alerts/AlertDialog';
import { overlayIds } from '@/ui/overlays/testIds';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { gap: 12 },
    text: { fontSize: 14, lineHeight: 21, color: theme.accentSub },
  });

/**
 * Invites the user to bind an authenticator, for `ZorvikAlert.showComponent`. The caller first checks
 * `canShowBindGADialogForTrade` of the account manager: users can ask not to be reminded.
 */
export function AuthenticatorGuideDialog({ onClose }: { onClose: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Starts unticked each time the dialog is mounted; the stored value isn't read here.
  const [isLast, setLast] = useState(false);
  const change = (ticked: boolean) => {
    setLast(ticked);
    // The key says whether the dialog may show, so the tick is stored negated: ticked gives false.
    // Since this happens on the change itself, the choice holds whichever way the dialog is
    // closed, and the box doesn't wait for the write.
    void LocalStorageManager.setObject(LocalStorageKey.KEY_SHOW_BIND_GOOGLE_AUTH_DIALOG, !ticked);
  };
  const bind = () => {
    // The caller owns the dialog, so it has to be closed here as well as on "not now", before the
    // next page opens.
    onClose();
    navigate(MainRouterName.GoogleAuth);
  };
  return (
    <AlertDialog
      title={$st('dialog_google_guide_title')}
      onCancel={onClose}
      content={
        <View style={styles.content}>
          <Text style={styles.text}>{$st('dialog_google_guide_content')}</Text>
          <Checkbox
            checked={isLast}
            text={$st('dialog_google_guide_do_not_notify')}
            testID={overlayIds.tick}
            onChange={change}
          />
          <Text style={styles.text}>{$st('dialog_google_guide_content2')}</Text>
        </View>
      }
      actions={[
        { name: $st('button_not_now'), callBack: onClose },
        { name: $st('dialog_google_guide_button'), callBack: bind },
      ]}
    />
  );
}
