import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { alignItems: 'center', gap: 12, paddingTop: 40 },
    text: { marginBottom: 16, fontSize: 14, lineHeight: 21, textAlign: 'center', color: theme.accentSub },
  });

interface Props {
  icon: IconName;
  /** Colour of the icon; the brand's colour if absent. */
  color?: string;
  title: string;
  text: string;
  testID: string;
  /** Button or form with which the user can solve the problem. */
  children?: ReactNode;
}

/** Tells why a linked bank account can't pay now. */
export function AccountStatus({ icon, color, title, text, testID, children }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View testID={testID} style={styles.box}>
      <Icon name={icon} size={56} color={color ?? theme.zorvik} />
      <CenterTitleText text={title} />
      <Text style={styles.text}>{text}</Text>
      {children}
    </View>
  );
}
