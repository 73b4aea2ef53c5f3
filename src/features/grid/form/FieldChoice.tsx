import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    choice: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 2, paddingHorizontal: 12 },
    text: { fontSize: 13, color: theme.accentSub },
  });

interface Props {
  text: string;
  testID: string;
  onPress: () => void;
}

/**
 * Button at the end of an amount field. It shows what the user has chosen for the amount, such as the coin that pays. A
 * press offers the other choices.
 */
export function FieldChoice({ text, testID, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={testID} style={styles.choice} onPress={onPress}>
      <Text style={styles.text}>{text}</Text>
      <Icon name="chevronDown" size={14} color={theme.accentSub} />
    </TouchableOpacity>
  );
}
