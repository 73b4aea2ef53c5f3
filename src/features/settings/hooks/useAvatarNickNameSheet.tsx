import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { ChangeNameSheet } from '../parts/ChangeNameSheet';
import { settingsIds } from '../testIds';
import { useUploadAvatar } from './useUploadAvatar';

const PICTURE = 64;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    reason: { marginBottom: 16, fontSize: 14, lineHeight: 20 },
    picture: { alignSelf: 'center', marginBottom: 16 },
    change: { position: 'absolute', right: -4, bottom: -4, padding: 4, borderRadius: 12, backgroundColor: theme.bg },
  });

/** The user's profile picture, which others will see beside the name. A press lets the user choose another one. */
function OwnPicture() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { avatar } = useAccountInfo();
  const choose = useUploadAvatar();
  return (
    <TouchableOpacity
      testID={settingsIds.picture}
      accessibilityLabel={$st('settings_profile_photo')}
      style={styles.picture}
      onPress={choose}
    >
      <UserAvatar url={avatar} size={PICTURE} />
      <View style={styles.change}>
        <Icon name="camera" size={14} color={theme.accent} />
      </View>
    </TouchableOpacity>
  );
}

function Reason({ text }: { text: string }) {
  return <Text style={useStyle(createStyles).reason}>{text}</Text>;
}

const ID_END = 8;

/**
 * Makes sure that the signed-in user has a nickname before they publish something, since others see who wrote it.
 * Answers whether there is one. If not, a sheet asks for it and gives the `reason`. Screens that use this have to load
 * the texts of "settings".
 */
export function useAvatarNickNameSheet(): (reason: string) => boolean {
  const $st = useStr();
  const { nickname, userId = '' } = useAccountInfo();
  const { open } = useSheetWithUI();
  return (reason) => {
    if (nickname) return true;
    open({
      title: $st('change_name_title'),
      getContent: ({ onClose }) => (
        <>
          <Reason text={reason} />
          <OwnPicture />
          <ChangeNameSheet nickname={$st('nickname_default_prefix') + userId.slice(-ID_END)} onClose={onClose} />
        </>
      ),
    });
    return false;
  };
}
