import type { ImageStyle, StyleProp, ViewStyle } from 'react-native';
import { StyleSheet } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Picture } from '../icons/Icon';
import { TouchableOpacity } from './TouchableOpacity';

/** Lists show the button once they are scrolled further than this. */
export const showTopViewHeight = AppConstants.screenHeight / 2;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    button: {
      position: 'absolute',
      bottom: 30,
      width: 40,
      height: 40,
      borderRadius: 20,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.c_FFFFFF_26282C,
      shadowColor: '#000000',
      shadowOffset: { width: 0, height: 2 },
      shadowOpacity: 0.12,
      shadowRadius: 8,
      elevation: 4,
    },
  });

/** A sectioned list, a flat list or a scroll view: each knows one of these. */
interface Scrollable {
  scrollToLocation?: (target: { sectionIndex: number; itemIndex: number }) => void;
  scrollToOffset?: (target: { offset: number }) => void;
  scrollTo?: (target: { y: number }) => void;
}

function scrollToTop(list: Scrollable): void {
  if (list.scrollToLocation) list.scrollToLocation({ sectionIndex: 0, itemIndex: 0 });
  else if (list.scrollToOffset) list.scrollToOffset({ offset: 0 });
  else list.scrollTo?.({ y: 0 });
}

interface Props {
  /** The list itself. */
  listRef: Scrollable | null;
  position?: 'right' | 'left';
  style?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ImageStyle>;
  backToTopCallBack?: () => void;
}

/** Floats over a long list. */
export function BackToTopButton({ listRef, position = 'right', style, iconStyle, backToTopCallBack }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TouchableOpacity
      accessibilityLabel={$st('back_to_top')}
      style={[styles.button, { [position]: 18 }, style]}
      onPress={() => {
        if (listRef) scrollToTop(listRef);
        backToTopCallBack?.();
      }}
    >
      <Picture source="arrowUp" size={20} style={iconStyle} />
    </TouchableOpacity>
  );
}
