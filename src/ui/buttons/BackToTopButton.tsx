import { StyleSheet } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Icon } from '../icons/Icon';
import { listIds } from '../lists/testIds';
import { Text } from '../text/Text';
import { TouchableOpacity } from './TouchableOpacity';

/** Distance that a list must be scrolled before it shows the button. */
export const showTopViewHeight = AppConstants.screenHeight / 2;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    button: {
      height: 40,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
      backgroundColor: theme.bg,
    },
    text: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/** A sectioned list, a flat list or a scroll view. Each of them has one of these functions. */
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
  /** The list that the button scrolls. */
  listRef: Scrollable | null;
  backToTopCallBack?: () => void;
}

/**
 * Button that scrolls a long list back to its top. Put it in a row of its own below the list, so that it never covers a
 * figure or another button.
 */
export function BackToTopButton({ listRef, backToTopCallBack }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={listIds.toTop}
      style={styles.button}
      onPress={() => {
        if (listRef) scrollToTop(listRef);
        backToTopCallBack?.();
      }}
    >
      <Icon name="arrowUp" size={16} color={theme.accentSub} />
      <Text style={styles.text}>{$st('back_to_top')}</Text>
    </TouchableOpacity>
  );
}
