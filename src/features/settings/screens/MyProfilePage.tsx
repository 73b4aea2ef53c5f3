/*
 * Builds the profile as a column of rows with dividers, and a button to sign out at the end. The
 * small components in front of the page read their data through hooks of their own, so the page
 * passes them little or nothing. The page itself decides from the account and the product edition
 * which optional rows it includes. Depending on the row, a press opens another page or a sheet, or
 * starts the change of the picture.
 */
import { StyleSheet } from 'react-native';
import { displayNickname } from '@/core/account/accountInfoSlice';
import { useAccountData, useAccountInfo } from '@/core/account/useAccount';
import { PRODUCT } from '@/core/constants/edition';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useMyInviter } from '@/features/referral';
import { AccountType } from '@/lib/account/accountVocabulary';
import { PRODUCT_TYPE } from '@/lib/common/dependency';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { useUploadAvatar } from '../hooks/useUploadAvatar';
import { ChangeNameSheet } from '../parts/ChangeNameSheet';
import { ProfileRow } from '../parts/ProfileRow';
import { SettingsPageContainer } from '../parts/SettingsPageContainer';
import { SignOutButton } from '../parts/SignOutButton';
import { UserIdRow } from '../parts/UserIdRow';
import { VipStatusItem } from '../parts/VipStatusItem';
import { settingsIds } from '../testIds';

/**
 * The content style removes the container's padding of 16, so that rows reach both edges. The
 * dividers and the button then need margins of their own.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: 0 },
  line: { marginHorizontal: 18 },
  signOut: { marginTop: 50, marginHorizontal: 18, width: 'auto' },
});

/** Email address or phone number with which the user signs in, or the way to add one. */
function AccountItem({ type }: { type: AccountType }) {
  const $st = useStr();
  // The pair holds the email address first and the phone number second.
  const [email, phone] = useAccountData();
  const isEmail = type === AccountType.email;
  // Missing and blank count alike, because both uses below test for truthiness. The row then
  // offers to add the address or number and reacts to a press. Once there is one, onPress is
  // undefined, so the row shows the value without an arrow.
  const own = isEmail ? email : phone;
  const bind = () => navigate(MainRouterName.AccountBind, { bindType: type });
  return (
    <ProfileRow
      title={$st(isEmail ? 'account_type_email' : 'account_type_phone')}
      text={own || $st('phone_account_bind_email_btn')}
      testID={isEmail ? settingsIds.email : settingsIds.phone}
      onPress={own ? undefined : bind}
    />
  );
}

/**
 * Row with the name that the user can change. It shows what displayNickname makes of the account,
 * while the sheet works with the nickname itself.
 */
function NicknameItem() {
  const $st = useStr();
  const account = useAccountInfo();
  const { open } = useSheetWithUI();
  const change = () =>
    open({
      title: $st('change_name_title'),
      // Starts from the stored nickname and not from the row's text, so that a text made for
      // display doesn't end up in the form. The sheet gets onClose so that it can close itself.
      getContent: ({ onClose }) => <ChangeNameSheet nickname={account.nickname ?? ''} onClose={onClose} />,
    });
  return (
    <ProfileRow
      title={$st('profile_nickname')}
      text={displayNickname(account)}
      testID={settingsIds.nickname}
      onPress={change}
    />
  );
}

/**
 * Takes both its text and its action from useMyInviter. Whenever the hook gives no open function,
 * ProfileRow shows no arrow.
 */
function ReferralsItem() {
  const $st = useStr();
  const { text, open } = useMyInviter();
  return <ProfileRow title={$st('profile_referral_code')} text={text} testID={settingsIds.referral} onPress={open} />;
}

/** Profile of the signed-in user: who they are for the exchange and for other people. */
export default function MyProfilePage() {
  const $st = useStr();
  const { accounts, avatar, membership, userId } = useAccountInfo();
  const uploadAvatar = useUploadAvatar();
  // False for a missing list and for an empty one. The conversion to a boolean matters: a length
  // of 0 would reach the JSX below as a number, and React Native throws on a bare number outside a
  // Text.
  const hasNames = !!accounts?.length;
  // One element can stand in several places, since it only describes what to render.
  const line = <HairLineDivider style={styles.line} />;
  // A row that depends on hasNames has its divider under the same condition, or two lines would
  // meet where the row is left out. The row for closing the account needs a userId and a
  // membership.
  return (
    <SettingsPageContainer
      header={<NavigationHeader title={$st('settings_account')} />}
      scrollViewStyle={styles.content}
    >
      <AccountItem type={AccountType.email} />
      {line}
      {hasNames && <UserIdRow />}
      {hasNames && line}
      <AccountItem type={AccountType.phoneNumber} />
      {line}
      <ProfileRow
        title={$st('settings_profile_photo')}
        view={<UserAvatar url={avatar} size={32} />}
        testID={settingsIds.picture}
        onPress={uploadAvatar}
      />
      {line}
      {hasNames && <NicknameItem />}
      {hasNames && line}
      <ReferralsItem />
      {line}
      {PRODUCT !== PRODUCT_TYPE.ZORVIK_US && (
        <>
          <VipStatusItem />
          {line}
        </>
      )}
      {userId && membership && (
        <ProfileRow
          title={$st('close_account')}
          testID={settingsIds.closeAccount}
          onPress={() => navigate(MainRouterName.CloseAccountTipsPage)}
        />
      )}
      <SignOutButton style={styles.signOut} />
    </SettingsPageContainer>
  );
}
