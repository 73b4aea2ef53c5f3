/*
 * Offers two ways into the support chat, signing in or going on as a guest, and reports the choice
 * through callbacks. It holds no state and starts neither way itself.
 */
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import { supportIds } from '../testIds';

/**
 * A function of the theme, since the colour of the text depends on it. The bottom padding keeps
 * the buttons clear of the lower edge.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 24, paddingBottom: AppConstants.bottomOffset },
    text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: theme.accentSub },
    buttons: { marginTop: 24, gap: 12 },
  });

/** Asks whether the user wants to sign in before the chat: support can do more for users whom it knows. */
export function ChatWaySheet({ onSignIn, onGuest }: { onSignIn: () => void; onGuest: () => void }) {
  const $st = useStr();
  const styles = useStyle(createStyles);
  // Signing in is the primary button and comes first. Neither button closes the sheet, so
  // `onSignIn` and `onGuest` have to see to that.
  return (
    <View style={styles.body}>
      <SheetTitle title={$st('zendesk_login_sheet_title')} />
      <Text style={styles.text}>{$st('zendesk_login_sheet_content')}</Text>
      <View style={styles.buttons}>
        <PButton
          block
          type="primary"
          text={$st('zendesk_login_sheet_signin')}
          testID={supportIds.chatWay('signIn')}
          onPress={onSignIn}
        />
        <PButton
          block
          text={$st('zendesk_login_sheet_custom')}
          testID={supportIds.chatWay('guest')}
          onPress={onGuest}
        />
      </View>
    </View>
  );
}
