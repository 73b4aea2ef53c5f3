import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigationIds } from '@/core/navigation/testIds';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    button: {
      height: 44,
      paddingHorizontal: 28,
      borderRadius: 22,
      alignSelf: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
    text: { fontSize: 15, fontWeight: '500', color: theme.primary },
  });

/** For a page without a header of its own: leads back, unless the page is a tab. */
export function LeaveButton() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation();
  if (navigation.getState()?.type !== 'stack' || !navigation.canGoBack()) return null;
  return (
    <Pressable
      accessibilityRole="button"
      testID={navigationIds.back}
      style={styles.button}
      onPress={() => navigation.goBack()}
    >
      <Text style={styles.text}>{$st('go_back')}</Text>
    </Pressable>
  );
}
