import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Picture, type PictureSource } from '../icons/Icon';
import { Text } from '../text/Text';
import { headerIds } from './testIds';

const BACK = AppConstants.isIos ? 'back' : 'arrowLeft';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    header: { height: 55, width: '100%', flexDirection: 'row', alignItems: 'center' },
    side: { width: 60, height: '100%', justifyContent: 'center' },
    title: { flex: 1, fontSize: 17, fontWeight: '700', textAlign: 'center', color: theme.c_292C33_1 },
    left: { width: 80, height: 44, justifyContent: 'center', paddingLeft: 15 },
    back: { height: 44, justifyContent: 'center', paddingHorizontal: 15 },
    right: { height: 44, alignItems: 'flex-end', justifyContent: 'center', paddingHorizontal: 15 },
  });

/** Leaves the page, unless it is the first one. */
export function useGoBack(): () => void {
  const navigation = useNavigation();
  return () => {
    if (navigation.canGoBack()) navigation.goBack();
  };
}

interface ButtonProps {
  /** In place of going back one page. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

export function NavigationLeft({ onPress, style }: ButtonProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const goBack = useGoBack();
  return (
    <TouchableOpacity
      testID={headerIds.back}
      accessibilityLabel={$st('go_back')}
      style={[styles.left, style]}
      onPress={onPress ?? goBack}
    >
      <Picture source={BACK} size={20} color={theme.colorTextAccent} />
    </TouchableOpacity>
  );
}

/** The back button for headers that lay out their own left side. */
export function NavigationBackView({ onPress, style }: ButtonProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const goBack = useGoBack();
  return (
    <TouchableOpacity
      testID={headerIds.back}
      accessibilityLabel={$st('go_back')}
      style={[styles.back, style]}
      onPress={onPress ?? goBack}
    >
      <Picture source={BACK} size={22} color={theme.colorTextAccent} />
    </TouchableOpacity>
  );
}

interface RightProps {
  icon: PictureSource;
  onPress?: () => void;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function NavigationRight({ icon, style, ...props }: RightProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity {...props} style={[styles.right, style]}>
      <Picture source={icon} size={22} color={theme.colorTextAccent} />
    </TouchableOpacity>
  );
}

export function NavigationRightClose({ onPress, style }: ButtonProps) {
  const $st = useStr();
  const goBack = useGoBack();
  return (
    <NavigationRight
      icon="close"
      testID={headerIds.close}
      accessibilityLabel={$st('close_page')}
      style={style}
      onPress={onPress ?? goBack}
    />
  );
}

interface HeaderProps {
  title?: string;
  rightComponent?: ReactNode;
  onBackPress?: () => void;
}

/** The header of pages that draw their own: back, the title in the middle, and room for one more thing. */
export function NavigationHeader({ title, rightComponent, onBackPress }: HeaderProps) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.header}>
      <View style={styles.side}>
        <NavigationLeft onPress={onBackPress} style={styles.side} />
      </View>
      <Text role="heading" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <View style={styles.side}>{rightComponent}</View>
    </View>
  );
}
