/*
 * Provides the back, close and right-hand buttons of headers, and a complete header built from
 * them. Back and close buttons run the `onPress` they are given or else fall back to `useGoBack`,
 * so a caller that passes a handler has to leave the page itself. Colours come from the theme and
 * spoken labels from the translations.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Picture, type PictureSource } from '../icons/Icon';
import { CenterTitleText } from '../text/CenterTitleText';
import { headerIds } from './testIds';

/**
 * Chosen once when the module loads, as the platform can't change while the app runs.
 */
const BACK = AppConstants.isIos ? 'back' : 'arrowLeft';

const styles = StyleSheet.create({
  header: { minHeight: 55, width: '100%', flexDirection: 'row', alignItems: 'center' },
  side: { width: 60, height: '100%', justifyContent: 'center' },
  title: { flex: 1 },
  left: { width: 80, height: 44, justifyContent: 'center', paddingLeft: 15 },
  back: { height: 44, justifyContent: 'center', paddingHorizontal: 15 },
  right: { height: 44, alignItems: 'flex-end', justifyContent: 'center', paddingHorizontal: 15 },
});

/** Goes back one page, unless the page is the first one. */
export function useGoBack(): () => void {
  // `canGoBack` is asked at the press and not while rendering, so the answer fits the page history
  // of that moment.
  const navigation = useNavigation();
  return () => {
    if (navigation.canGoBack()) navigation.goBack();
  };
}

interface ButtonProps {
  /** Called instead of going back one page. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Shared by NavigationLeft and NavigationBackView, which differ in icon size and base style.
 */
function BackButton({ size, onPress, style }: ButtonProps & { size: number }) {
  const theme = useTheme();
  const $st = useStr();
  const goBack = useGoBack();
  return (
    <TouchableOpacity
      testID={headerIds.back}
      accessibilityLabel={$st('go_back')}
      style={style}
      onPress={onPress ?? goBack}
    >
      <Picture source={BACK} size={size} color={theme.colorTextAccent} />
    </TouchableOpacity>
  );
}

/**
 * The caller's style comes last and wins. With `side` from NavigationHeader, the width goes from
 * 80 to 60 and the height from 44 to 100%, while the left padding of 15 remains.
 */
export const NavigationLeft = ({ style, ...props }: ButtonProps) => (
  <BackButton {...props} size={20} style={[styles.left, style]} />
);

/** The back button for headers that arrange their left side themselves. */
export const NavigationBackView = ({ style, ...props }: ButtonProps) => (
  <BackButton {...props} size={22} style={[styles.back, style]} />
);

interface RightProps {
  icon: PictureSource;
  onPress?: () => void;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * Has no action or label of its own: without `onPress` a press does nothing here, and the caller
 * must pass `accessibilityLabel` because the icon isn't read out.
 */
export function NavigationRight({ icon, style, ...props }: RightProps) {
  const theme = useTheme();
  return (
    <TouchableOpacity {...props} style={[styles.right, style]}>
      <Picture source={icon} size={22} color={theme.colorTextAccent} />
    </TouchableOpacity>
  );
}

/**
 * Uses the same fallback as the back button, under a separate test id and label.
 */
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
  /**
   * Replaces going back, as it is handed on as the button's `onPress`.
   */
  onBackPress?: () => void;
}

/**
 * The header for pages that draw their own: a back button, the title in the middle, and room for one more part on the
 * right.
 */
export function NavigationHeader({ title, rightComponent, onBackPress }: HeaderProps) {
  // Both sides are 60 wide, and the right one is drawn even without `rightComponent`. Otherwise
  // the title would move away from the middle.
  return (
    <View style={styles.header}>
      <View style={styles.side}>
        <NavigationLeft onPress={onBackPress} style={styles.side} />
      </View>
      <CenterTitleText fits isReadFirst text={title} style={styles.title} />
      <View style={styles.side}>{rightComponent}</View>
    </View>
  );
}
