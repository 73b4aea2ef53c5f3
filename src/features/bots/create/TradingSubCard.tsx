import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      minHeight: 86,
      marginTop: 12,
      paddingHorizontal: 16,
      paddingVertical: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 14,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    icon: {
      width: 54,
      height: 54,
      borderRadius: 16,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
    texts: { flex: 1, minWidth: 0 },
    title: { fontSize: 17, lineHeight: 23, fontWeight: '700', color: theme.accent },
    text: { marginTop: 2, fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

interface Props<T extends string> {
  /** The mode that the card stands for. */
  key_type: T;
  icon: IconName;
  title: string;
  desc: string;
  onPress: (key_type: T) => void;
}

/** One of the modes in which a bot can be built, chosen before its parameters. */
export function TradingSubCard<T extends string>({ key_type, icon, title, desc, onPress }: Props<T>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={`bot-mode-${key_type}`} style={styles.card} onPress={() => onPress(key_type)}>
      <View style={styles.icon}>
        <Icon name={icon} size={28} color={theme.primary} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.text}>{desc}</Text>
      </View>
      <Icon name="chevronRight" size={20} color={theme.secondary} />
    </TouchableOpacity>
  );
}
