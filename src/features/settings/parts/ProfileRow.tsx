import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { MenuRow } from '@/ui/rows/MenuRow';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    end: { flexShrink: 1, maxWidth: '65%', flexDirection: 'row', alignItems: 'center', gap: 6 },
    text: { flexShrink: 1, fontSize: 14, lineHeight: 20, textAlign: 'right', color: theme.accentSub },
  });

interface Props {
  title: string;
  text?: string;
  view?: ReactElement;
  /** Icon that shows what a press does. Without one, an arrow shows that the row opens a page. */
  icon?: IconName;
  onPress?: () => void;
  testID: string;
}

/** Row of the profile: a value, with an icon if the user can press the row. */
export function ProfileRow({ title, text, view, icon = 'chevronRight', onPress, testID }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const end = (
    <View style={styles.end}>
      {view}
      {text !== undefined && (
        <Text style={styles.text} numberOfLines={2}>
          {text}
        </Text>
      )}
      {onPress && <Icon name={icon} size={18} color={theme.secondary} />}
    </View>
  );
  return <MenuRow title={title} rightView={end} testID={testID} onPress={onPress} />;
}
