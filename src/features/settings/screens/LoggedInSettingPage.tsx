import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { SettingsMenuList } from '../parts/SettingsMenuList';
import { SettingsPageContainer } from '../parts/SettingsPageContainer';

const styles = StyleSheet.create({ content: { paddingHorizontal: 0 } });

export default function LoggedInSettingPage() {
  const $st = useStr();
  return (
    <SettingsPageContainer
      header={<NavigationHeader title={$st('settings_and_help')} />}
      scrollViewStyle={styles.content}
    >
      <SettingsMenuList />
    </SettingsPageContainer>
  );
}
