/*
 * Opens two sheets about signed-in devices, and leaves the signing out itself to callbacks from
 * the caller. The device's texts arrive ready made, so nothing is fetched or formatted here. Small
 * components draw the title, the details and the warning, and share one set of themed styles.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Notes } from '@/ui/text/Notes';
import { Text } from '@/ui/text/Text';
import type { DeviceTexts } from '../devices';
import { deviceIcon } from '../parts/DeviceCardView';

/**
 * The name may shrink, so a long one wraps beside the icon instead of pushing it out of the row.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
    name: { flexShrink: 1, fontSize: 17, lineHeight: 24, fontWeight: '700', color: theme.accent },
    details: { gap: 16 },
    text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: theme.accentSub },
  });

/**
 * The icon takes its colour from the name's style, which keeps the two alike in every theme.
 */
function Title({ details }: { details: DeviceTexts }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.title}>
      <Icon name={deviceIcon(details)} size={20} color={String(styles.name.color)} />
      <Text style={styles.name}>{details.deviceName}</Text>
    </View>
  );
}

function Details({ app, ip, location }: DeviceTexts) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.details}>
      <View>
        <LeftRightTextRow leftText={$st('device_detail_app_info')} rightText={app} />
        <LeftRightTextRow leftText={$st('device_detail_ip_address')} rightText={ip} />
        <LeftRightTextRow leftText={$st('device_detail_location')} rightText={location} />
      </View>
      <Notes lines={[$st('device_detail_sheet_tip')]} />
    </View>
  );
}

function Warning({ text }: { text: string }) {
  const styles = useStyle(createStyles);
  return <Text style={styles.text}>{text}</Text>;
}

/**
 * Sheets about the devices on which the user is signed in: one with a device's details and the button to sign it out,
 * and one that asks before all devices are signed out.
 */
export function useDeviceSheets() {
  const $st = useStr();
  const { open } = useSheetWithUI();
  return {
    /**
     * Without `onSignOut`, the sheet only shows the details: the user signs the current device out on the profile page.
     */
    openDetails(details: DeviceTexts, onSignOut?: () => void) {
      // Whether onSignOut is given decides over both buttons' options: without it, okText and
      // onCancel are undefined.
      open({
        title: <Title details={details} />,
        getContent: () => <Details {...details} />,
        okText: onSignOut ? $st('sign_out_button') : undefined,
        onCancel: onSignOut && (({ onClose }) => onClose()),
        // Runs the callback first and then closes, without waiting for the sign-out to finish. The
        // caller has to report a failure itself, as the sheet is gone by then.
        onOk: ({ onClose }) => {
          onSignOut?.();
          onClose();
        },
      });
    },
    askToEndAll(onConfirm: () => void) {
      open({
        title: $st('logout_all_devices_sheet_title'),
        getContent: () => <Warning text={$st('logout_all_devices_sheet_content')} />,
        okText: $st('sign_out_button'),
        // Cancelling only closes the sheet; onConfirm is reached through the other button alone.
        onCancel: ({ onClose }) => onClose(),
        onOk: ({ onClose }) => {
          onConfirm();
          onClose();
        },
      });
    },
  };
}
