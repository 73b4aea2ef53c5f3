/*
 * Turns a signed-in device into a card with an icon, its name, the app and the sign-in. The raw
 * record goes through describeDevice once per render, and the resulting texts serve the icon, the
 * three lines and the press handler alike.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { SignedDevice } from '@/lib/account/accountVocabulary';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { type DeviceTexts, describeDevice } from '../devices';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      padding: 16,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 14,
      borderRadius: 12,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    texts: { flex: 1, gap: 2 },
    name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    text: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

interface Props {
  deviceInfo: SignedDevice;
  /**
   * Passed on to describeDevice and not used for the layout, so it can affect the card only
   * through the texts that come back.
   */
  isCurrent?: boolean;
  /**
   * Receives the texts already described, not the raw device, so what opens after a press can show
   * the same words as the card.
   */
  onSelected: (details: DeviceTexts) => void;
  testID: string;
}

/**
 * Works on described texts rather than on the device, so other views that hold such texts can show
 * the same icon as the card.
 */
export const deviceIcon = ({ isWeb }: DeviceTexts) => (isWeb ? 'globe' : 'phone');

/** Card of a device on which the user is signed in. */
export function DeviceCardView({ deviceInfo, isCurrent, onSelected, testID }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // The two hooks are called in the argument list and run on each render. They must stay
  // unconditional, as React relies on a fixed order of hooks.
  const details = describeDevice(deviceInfo, useStr(), useDateFormatter(), isCurrent);
  return (
    <TouchableOpacity testID={testID} style={styles.card} onPress={() => onSelected(details)}>
      <Icon name={deviceIcon(details)} size={26} color={theme.accent} />
      <View style={styles.texts}>
        <Text style={styles.name}>{details.deviceName}</Text>
        <Text style={styles.text}>{details.app}</Text>
        <Text style={styles.text}>{details.signIn}</Text>
      </View>
      <Icon name="chevronRight" size={20} color={theme.secondary} />
    </TouchableOpacity>
  );
}
