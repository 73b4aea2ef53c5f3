export { useAvatarNickNameSheet } from './hooks/useAvatarNickNameSheet';
export { SettingsMenuList } from './parts/SettingsMenuList';
export { SettingsPageContainer } from './parts/SettingsPageContainer';
