/*
 * Draws the top row of the account tab: the title on the left, then the invitation button, the
 * settings icon and the user's avatar. The avatar and the name come from the account hooks, and
 * each button simply navigates to its page. The row keeps no state.
 */
import { StyleSheet, View } from 'react-native';
import { useAccountData, useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { walletIds } from '../testIds';

/**
 * The title takes all the free width, which pushes the three buttons to the right edge. The row's
 * height is fixed, so the title has to fit and can't wrap onto more lines.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: 69, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
    title: { flex: 1, textAlign: 'left' },
    invite: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: 12,
      paddingVertical: 7,
      borderRadius: 12,
      backgroundColor: theme.divider,
    },
    inviteText: { fontSize: 14, fontWeight: '700', color: theme.accent },
  });

/** Title of the ACCOUNT tab, with buttons that open invitations, settings and profile. */
export function AccountTabHeader() {
  // The hitSlop values widen small targets: the settings icon reaches 24 + 2 × 10 = 44 points, and
  // the avatar 28 + 2 × 8 = 44. A change of icon size calls for a new slop.
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { avatar } = useAccountInfo();
  // The name is the third element of the tuple. It is used for the avatar's accessibility label
  // alone, because that button has no text for a screen reader.
  const [, , name] = useAccountData();
  return (
    <View style={styles.row}>
      <CenterTitleText fits text={$st('account')} style={styles.title} />
      <TouchableOpacity
        testID={walletIds.invite}
        hitSlop={7}
        style={styles.invite}
        onPress={() => navigate(MainRouterName.ReferralProgram)}
      >
        <Icon name="gift" size={16} />
        <Text style={styles.inviteText}>{$st('invite_button_text')}</Text>
      </TouchableOpacity>
      <TouchableOpacity
        testID={walletIds.settings}
        accessibilityLabel={$st('settings_and_help')}
        hitSlop={10}
        onPress={() => navigate(MainRouterName.LoggedInSettingPage)}
      >
        <Icon name="settings" size={24} />
      </TouchableOpacity>
      <TouchableOpacity
        testID={walletIds.profile}
        accessibilityLabel={$st('profile_of', { name })}
        hitSlop={8}
        onPress={() => navigate(MainRouterName.MyProfile)}
      >
        <UserAvatar url={avatar} size={28} />
      </TouchableOpacity>
    </View>
  );
}
