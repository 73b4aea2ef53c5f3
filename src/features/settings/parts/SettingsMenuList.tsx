/*
 * Turns a fixed table of entries into menu rows and adds one row that checks for updates instead
 * of opening a page. The table is filtered by the sign-in state, mapped to rows in its own order
 * and then joined with the update row. All rows sit in one card, which clips them to its round
 * corners.
 */
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName, type StackRoute } from '@/core/navigation/routes';
import { useCheckAppUpdate } from '@/features/app-version';
import type { IconName } from '@/ui/icons/Icon';
import { MenuRow } from '@/ui/rows/MenuRow';
import { settingsIds } from '../testIds';

const styles = StyleSheet.create({ card: { borderRadius: 16, overflow: 'hidden' } });

interface Entry {
  name: 'profile' | 'settings' | 'security' | 'support' | 'update' | 'about';
  icon: IconName;
  title: 'settings_account' | 'setting_settings' | 'account_security' | 'account_custom_support' | 'account_about';
  route: StackRoute;
  isForUsers?: boolean;
}

/**
 * The order here is the order on the screen. The last entry should stay one that everybody sees,
 * since the update row goes before whichever row comes last after the filter.
 */
const ENTRIES: readonly Entry[] = [
  { name: 'profile', icon: 'user', title: 'settings_account', route: MainRouterName.MyProfile, isForUsers: true },
  { name: 'settings', icon: 'settings', title: 'setting_settings', route: 'customSetting' },
  { name: 'security', icon: 'shieldCheck', title: 'account_security', route: 'Security', isForUsers: true },
  { name: 'support', icon: 'headset', title: 'account_custom_support', route: MainRouterName.CustomSupport },
  { name: 'about', icon: 'info', title: 'account_about', route: MainRouterName.AppAbout },
];

/** Menu with the profile, the settings and help. Users who aren't signed in see only what is for everybody. */
export function SettingsMenuList({ itemBgColor }: { itemBgColor?: string }) {
  const $st = useStr();
  const { userId } = useAccountInfo();
  const checkForUpdates = useCheckAppUpdate();
  // Without a userId, the entries marked isForUsers drop out: of the five, only settings, support
  // and about remain.
  const rows = ENTRIES.filter(({ isForUsers }) => !isForUsers || userId).map(({ name, icon, title, route }) => (
    <MenuRow
      key={name}
      icon={icon}
      title={$st(title)}
      itemBgColor={itemBgColor}
      testID={settingsIds.entry(name)}
      onPress={() => navigate(route)}
    />
  ));
  const update = (
    <MenuRow
      key="update"
      icon="refresh"
      title={$st('account_check_version')}
      itemBgColor={itemBgColor}
      testID={settingsIds.entry('update')}
      onPress={checkForUpdates}
    />
  );
  // For a user who isn't signed in, slice(0, -1) gives settings and support, and slice(-1) gives
  // about, so the update row comes third of four. As part of an array, it needs a key like the
  // mapped rows.
  return <View style={styles.card}>{[...rows.slice(0, -1), update, ...rows.slice(-1)]}</View>;
}
