import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tip: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      marginBottom: 12,
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderRadius: 8,
      backgroundColor: theme.c_FFF4DF_26282C,
    },
    text: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.accent },
  });

interface Props {
  text: string;
  /**
   * Opens the place where the user can do something about the bot's state. Without `onPress`, the tip is only a text.
   */
  onPress?: () => void;
  testID?: string;
}

/** Line above the figures of a card that says what its bot waits for. */
export function CardTip({ text, onPress, testID }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  if (!onPress) {
    return (
      <View testID={testID} style={styles.tip}>
        <Text style={styles.text}>{text}</Text>
      </View>
    );
  }
  return (
    <TouchableOpacity testID={testID} hitSlop={6} style={styles.tip} onPress={onPress}>
      <Text style={styles.text}>{text}</Text>
      <Icon name="chevronRight" size={16} color={theme.accentSub} />
    </TouchableOpacity>
  );
}
