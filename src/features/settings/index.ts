export { SettingsMenuList } from './parts/SettingsMenuList';
export { SettingsPageContainer } from './parts/SettingsPageContainer';
