export const settingsIds = {
  /** Of the menu: "profile", "settings", "security", "support", "update" or "about". */
  entry: (name: string) => `settings-${name}`,
  email: 'profile-email',
  phone: 'profile-phone',
  userId: 'profile-user-id',
  picture: 'profile-picture',
  nickname: 'profile-nickname',
  nicknameField: 'profile-nickname-field',
  saveNickname: 'profile-nickname-save',
  referral: 'profile-referral',
  closeAccount: 'profile-close-account',
  signOut: 'profile-sign-out',
};
