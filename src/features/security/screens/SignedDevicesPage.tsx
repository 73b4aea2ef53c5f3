/*
 * Shows the device in use and the others on which the user is signed in, and signs out one or all
 * of the others. The list may arrive with the route params and is then kept by useSignedDevices.
 * Signing out starts from a sheet, runs under a progress display, and ends with a reload whether
 * it worked or not. A failed request is checked against a fresh list before it is reported as an
 * error.
 */
import { StyleSheet, View } from 'react-native';
import { catchError, map, throwError } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SettingsPageContainer } from '@/features/settings';
import type { SignedDevice } from '@/lib/account/accountVocabulary';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Loaded } from '@/ui/loading/Loaded';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { isSameDevice, parseDeviceManagerError, querySignedList, revokeSignedDevice } from '../devices';
import { useDeviceSheets } from '../hooks/useDeviceSheets';
import { useSignedDevices } from '../hooks/useSignedDevices';
import { DeviceCardView } from '../parts/DeviceCardView';
import { securityIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { gap: 12 },
    head: { marginTop: 12, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    title: { flexShrink: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    link: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.zorvik },
    tips: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/** Page with all devices on which the user is signed in. They can sign out the others here. */
export default function SignedDevicesPage() {
  const { current_device, logged_device } = useRouteParams<'SignedDevices'>();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheets = useDeviceSheets();
  // Both lists are needed for a start value. If either is missing, this is undefined and the hook
  // begins without one.
  const known = current_device && logged_device && { current_device, logged_device };
  const signedIn = useSignedDevices(known);

  // Takes one device, or 'all' for the others; the current device isn't touched by the update
  // below.
  const signOut = (device: SignedDevice | 'all') => {
    // Used twice: to see whether a device is still on the fresh list, and to take it off the list
    // on screen.
    const isMeant = (other: SignedDevice) => device === 'all' || isSameDevice(device, other);
    // Turns some failures into success. Say the request times out: if the fresh list no longer
    // holds the device, map lets a value through and next runs as usual. If the device is still
    // there, the first error is thrown again. If the list can't be fetched either, the first error
    // is also the one that goes on, not that of the second request.
    const revoked = revokeSignedDevice(device).pipe(
      // The device may be signed out all the same, from here or elsewhere. Only the list can tell.
      catchError((error) =>
        querySignedList().pipe(
          catchError(() => throwError(() => error)),
          map(({ logged_device }) => {
            // For 'all', a single remaining device is enough to count as failed.
            if (logged_device.some(isMeant)) throw error;
          }),
        ),
      ),
    );
    ProgressHud.during(revoked).subscribe({
      next: () => {
        // Takes the devices off the screen at once, without waiting for the reload. A list that
        // isn't there stays undefined, and current_device is carried over as it is.
        signedIn.setDevices(
          (list) => list && { ...list, logged_device: list.logged_device.filter((other) => !isMeant(other)) },
        );
        // Replaces the guess made above with what the service says.
        signedIn.reload();
      },
      // The list is reloaded here as well: with 'all', some devices may have been signed out
      // before the failure, and the screen would still show them.
      error: (error) => {
        toast(parseDeviceManagerError(error, $st));
        signedIn.reload();
      },
    });
  };

  // The first entry of current_device is shown, and its section is left out if there is none. Its
  // details open without a sign-out callback, while the other devices pass one. An empty list of
  // others hides the heading, the link to end all and the tips together. A device with an empty
  // token_id falls back to its hash as the key.
  return (
    <SettingsPageContainer
      header={<NavigationHeader title={$st('account_logges_sessions')} />}
      scrollViewStyle={styles.list}
    >
      <Loaded of={signedIn} height={320}>
        {({ current_device: [current], logged_device: others }) => (
          <>
            {current && (
              <>
                <View style={styles.head}>
                  <Text style={styles.title}>{$st('current_logged_device')}</Text>
                </View>
                <DeviceCardView
                  deviceInfo={current}
                  isCurrent
                  testID={securityIds.currentDevice}
                  onSelected={sheets.openDetails}
                />
              </>
            )}
            {others.length > 0 && (
              <>
                <View style={styles.head}>
                  <Text style={styles.title}>{`${$st('other_logged_devices')} (${others.length})`}</Text>
                  <TouchableOpacity
                    hitSlop={12}
                    testID={securityIds.endAll}
                    onPress={() => sheets.askToEndAll(() => signOut('all'))}
                  >
                    <Text style={styles.link}>{$st('logout_all_devices')}</Text>
                  </TouchableOpacity>
                </View>
                {others.map((device) => (
                  <DeviceCardView
                    key={device.token_id || device.hash}
                    deviceInfo={device}
                    testID={securityIds.otherDevice}
                    onSelected={(details) => sheets.openDetails(details, () => signOut(device))}
                  />
                ))}
                <Text style={styles.tips}>{$st('devices_manager_tips')}</Text>
              </>
            )}
          </>
        )}
      </Loaded>
    </SettingsPageContainer>
  );
}
