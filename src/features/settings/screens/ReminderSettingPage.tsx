/*
 * Brings together two settings that don't depend on each other: the permission for notifications
 * on this device, and the user's market reminder. The first row reads the permission and can ask
 * for it. The second is drawn inside Loaded from the result of useReminders, and its switch
 * reports changes to that same object. Only the second row stands inside Loaded, so the first
 * doesn't wait for the reminders.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { allowNotifications } from '@/platform/permissions';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { useNotificationPermission } from '../hooks/useNotificationPermission';
import { useReminders } from '../hooks/useReminders';
import { ExplainedRow } from '../parts/ExplainedRow';
import { SettingsPage } from '../parts/SettingsPage';
import { settingsIds } from '../testIds';

const ROOM = 120;
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    rows: { gap: 12, paddingHorizontal: 16, paddingTop: 8 },
    turnOn: { fontSize: 14, fontWeight: '700', color: theme.primary },
    state: { fontSize: 14, color: theme.accentSub },
  });

/**
 * Row for the device's permission. Its end is a button after a refusal, a text for any other known
 * permission, and nothing while the permission is undefined.
 */
function SystemRow() {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const [permission, readAgain] = useNotificationPermission();
  // Both kinds of refusal lead to the same button.
  const isOff = permission === 'denied' || permission === 'blocked';
  // Matters only if isOff is false. An undefined permission gets the enabled key here too, but the
  // check in front of the text keeps it off the screen.
  const state = permission === 'unavailable' ? 'setting_only_phones' : 'message_notification_enabled';
  // The press passes readAgain for success and for failure, so the row reads the permission again
  // after either outcome, and a rejection doesn't go unhandled.
  return (
    <ExplainedRow
      title={$st('message_notification_services')}
      text={$st('message_notification_services_desc')}
      end={
        isOff ? (
          <TouchableOpacity
            testID={settingsIds.allowNotifications}
            hitSlop={12}
            onPress={() => void allowNotifications().then(readAgain, readAgain)}
          >
            <Text style={styles.turnOn}>{$st('message_notification_enable')}</Text>
          </TouchableOpacity>
        ) : (
          permission && <Text style={styles.state}>{$st(state)}</Text>
        )
      }
    />
  );
}

/**
 * Page for notifications, which this device may show or not, and for reminders, which the user gets on all their
 * devices.
 */
export default function ReminderSettingPage() {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const reminders = useReminders();
  // Used twice: as the row's title, and as the label by which screen readers announce the switch.
  const title = $st('remind_market_title');
  // Data without market_remind_switch gives no row. The setting is a string, of which only 'open'
  // shows as on, whereas change receives the switch's boolean.
  return (
    <SettingsPage isGray title={$st('message_setting')}>
      <View style={styles.rows}>
        <SystemRow />
        <Loaded of={reminders} height={ROOM}>
          {({ market_remind_switch: market }) =>
            market && (
              <ExplainedRow
                title={title}
                text={$st('remind_market_desc')}
                end={
                  <ZorvikSwitch
                    accessibilityLabel={title}
                    testID={settingsIds.reminder('market_remind_switch')}
                    value={market === 'open'}
                    onValueChange={(isOn) => reminders.change('market_remind_switch', isOn)}
                  />
                }
              />
            )
          }
        </Loaded>
      </View>
    </SettingsPage>
  );
}
