/*
 * Floats a round button over the page for users whom `useTradePublisher` recognises, and opens the
 * form for a new post.
 */
import { StyleSheet } from 'react-native';
import { useTradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { homeIds } from '../testIds';

/**
 * Absolute placement takes the button out of the layout, so it lies over the posts, 18 from the
 * corner of its parent view. A radius of 22 is half of 44, which makes a circle.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    button: {
      position: 'absolute',
      right: 18,
      bottom: 18,
      width: 44,
      height: 44,
      borderRadius: 22,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primary,
    },
  });

/** Button that opens the form for a new post. Only experts see it. */
export function PostButton() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  // The hook runs in each render, as React requires, because no return stands before it. Keep any
  // further hooks above this line.
  if (!useTradePublisher(userId)) return null;
  return (
    <TouchableOpacity
      testID={homeIds.post}
      accessibilityLabel={$st('home_write_post')}
      style={styles.button}
      onPress={() => navigate(MainRouterName.ContentPostPage)}
    >
      <Icon name="edit" size={20} color="#FFFFFF" />
    </TouchableOpacity>
  );
}
