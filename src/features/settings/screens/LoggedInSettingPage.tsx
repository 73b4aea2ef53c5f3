/*
 * Puts the settings menu on a page with a title; the menu itself filters its rows by the sign-in
 * state, so no check is needed here.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { SettingsMenuList } from '../parts/SettingsMenuList';
import { SettingsPage } from '../parts/SettingsPage';

export default function LoggedInSettingPage() {
  const $st = useStr();
  return (
    <SettingsPage title={$st('settings_and_help')}>
      <SettingsMenuList />
    </SettingsPage>
  );
}
