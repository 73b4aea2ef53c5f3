import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

interface Look {
  icon: IconName;
  color: string;
  /** Colour of the text in the light theme, where the icon's colour is too pale for small letters. */
  lightText: string;
  lightBackground: string;
}

const LOOKS = {
  warning: { icon: 'warningSolid', color: '#DF7D21', lightText: '#8F4A00', lightBackground: '#FFF4DF' },
  error: { icon: 'failureSolid', color: '#FF4F29', lightText: '#B8290A', lightBackground: '#FFF1EA' },
} as const satisfies Record<string, Look>;

const styles = StyleSheet.create({
  box: { marginTop: 12, padding: 12, borderRadius: 12, flexDirection: 'row', gap: 6 },
  text: { flex: 1, fontSize: 12, lineHeight: 17, fontWeight: 'bold' },
});

interface Props {
  type: keyof typeof LOOKS;
  tipText: string;
}

/** Banner about the wallet that the user must not miss. */
export function WalletTipBanner({ type, tipText }: Props) {
  const { isLight } = useTheme();
  const { icon, color, lightText, lightBackground } = LOOKS[type];
  return (
    <View style={[styles.box, { backgroundColor: isLight ? lightBackground : '#26282C' }]}>
      <Icon name={icon} size={16} color={color} />
      <Text style={[styles.text, { color: isLight ? lightText : color }]}>{tipText}</Text>
    </View>
  );
}
