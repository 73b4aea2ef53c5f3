/*
 * Draws one menu row that shows the state of the notification permission and leads to the reminder
 * settings. The permission hook supplies the text on the right, and the sign-in state decides at
 * the press between opening the page and asking the user to sign in.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useLoginRegisterSheet } from '@/features/sign-in';
import { MenuRow } from '@/ui/rows/MenuRow';
import { useNotificationPermission } from '../hooks/useNotificationPermission';
import { settingsIds } from '../testIds';
import { RowEnd } from './RowEnd';

/** Row that opens the settings for notifications and reminders. */
export function RemindersRow() {
  const $st = useStr();
  const [isSignedIn, askToSignIn] = useLoginRegisterSheet(useNavigation(), useRoute());
  const [permission] = useNotificationPermission();
  // Everything but 'granted' gets the second key here, even 'unavailable' and undefined. The row
  // below corrects both: 'unavailable' has a text of its own, and an undefined permission gives no
  // text.
  const state = permission === 'granted' ? 'message_notification_enabled' : 'message_notification_unEnabled';
  return (
    <MenuRow
      icon="bell"
      title={$st('message_setting')}
      rightView={<RowEnd text={permission && $st(permission === 'unavailable' ? 'setting_only_phones' : state)} />}
      testID={settingsIds.reminders}
      onPress={() => (isSignedIn ? navigate(MainRouterName.ReminderSettingPage) : askToSignIn())}
    />
  );
}
