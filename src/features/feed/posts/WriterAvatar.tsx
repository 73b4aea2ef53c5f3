/*
 * Draws a writer's avatar as a button, with a check mark for experts. The two facts come from
 * separate fields: is_kol decides on the mark, while kol_user_id decides whether a press opens a
 * page or shows a toast.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { avatarPicture } from '@/core/pictures/pictureAddress';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { WireWriter } from '@/lib/trade/wireFeed';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { toast } from '@/ui/overlays/toast';

/**
 * The badge reaches 2 points beyond the lower right corner, and its background in the page's
 * colour sets the mark off from the picture.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    /** Keeps the frame as high as the picture in rows of any height. */
    writer: { alignSelf: 'flex-start' },
    badge: { position: 'absolute', right: -2, bottom: -2, borderRadius: 8, backgroundColor: theme.bg },
  });

interface Props {
  writer: WireWriter;
  size?: number;
}

/** Avatar of an author. A press opens the page of an expert; other users have no page. */
export function WriterAvatar({ writer, size = 32 }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { avatar, is_kol, kol_user_id: kolUserId, nick_name } = writer;
  // The mark grows with the avatar: at the default size of 32 it is 32 * 0.44, about 14. An avatar
  // without a nickname still gets a label for screen readers.
  return (
    <TouchableOpacity
      accessibilityLabel={nick_name || $st('feed_someone')}
      style={styles.writer}
      onPress={() =>
        kolUserId ? navigate(MainRouterName.KolPage, { kolUserId }) : toast($st('only_kol_has_own_profile'))
      }
    >
      <UserAvatar url={avatarPicture(avatar)} size={size} />
      {is_kol && (
        <View accessibilityLabel={$st('feed_expert')} style={styles.badge}>
          <Icon name="checkSolid" size={size * 0.44} color={theme.primary} />
        </View>
      )}
    </TouchableOpacity>
  );
}
