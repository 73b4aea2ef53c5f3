/*
 * Lists phone number, email address and authenticator, each with a mark for bound, not bound or
 * not yet known. A press leads to the page for that factor: the first two share one route and
 * differ by bindType, the authenticator has its own. The marks follow the account info, so they
 * change when it does.
 */
import { StyleSheet, View } from 'react-native';
import { useAccountData, useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useTheme } from '@/core/theme/useTheme';
import { SettingsPageContainer } from '@/features/settings';
import { AccountType } from '@/lib/account/accountVocabulary';
import { OtpState } from '@/lib/account/verifyVocabulary';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/loading/Spinner';
import { MenuRow } from '@/ui/rows/MenuRow';
import { useFreshOtpState } from '../hooks/useFreshOtpState';
import { securityIds } from '../testIds';

const styles = StyleSheet.create({
  content: { paddingHorizontal: 0, paddingBottom: 100 },
  end: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});

/** Shows whether the account has a phone number, email address or authenticator, or a spinner until that is known. */
function Mark({ isBound }: { isBound: boolean | undefined }) {
  const theme = useTheme();
  const $st = useStr();
  // Undefined has to stay apart from false here: it gives the spinner, false the warning. The icon
  // says its meaning by shape and color alone, so the view around it carries a label for screen
  // readers.
  return (
    <View style={styles.end}>
      {isBound === undefined ? (
        <Spinner size={18} color={theme.accent} />
      ) : (
        <View role="img" accessibilityLabel={$st(isBound ? 'factor_bound' : 'factor_not_bound')}>
          <Icon
            name={isBound ? 'checkSolid' : 'warningSolid'}
            size={20}
            color={isBound ? theme.green : theme.colorWarning}
          />
        </View>
      )}
      <Icon name="chevronRight" size={20} color={theme.secondary} />
    </View>
  );
}

/**
 * Page with the phone number, the email address and the authenticator that guard the account. Each can be added and
 * removed.
 */
export default function MultiFactorAuthPage() {
  const $st = useStr();
  const { accounts, otpState } = useAccountInfo();
  // The order matters: email comes first, though the page shows the phone row first.
  const [email, phone] = useAccountData();
  // Called for its effect, as the result isn't used; the row below reads otpState from the account
  // info.
  useFreshOtpState();
  // `own` is the user's address or number, empty if there is none. While accounts is undefined,
  // the mark gets undefined and spins, so an empty text isn't shown as "not bound" too early. Once
  // accounts is there, '' gives false and any other text true.
  const row = (bindType: AccountType, title: string, own: string) => (
    <MenuRow
      title={title}
      testID={securityIds.factor(bindType)}
      rightView={<Mark isBound={accounts && own !== ''} />}
      onPress={() => navigate(MainRouterName.AccountBind, { bindType })}
    />
  );
  // The authenticator's mark works the same way: an undefined otpState is passed on as undefined,
  // and a known one is compared with BOUND.
  return (
    <SettingsPageContainer
      header={<NavigationHeader title={$st('account_multi_factorAuth')} />}
      scrollViewStyle={styles.content}
    >
      {row(AccountType.phoneNumber, $st('account_phone_factorAuth'), phone)}
      {row(AccountType.email, $st('account_email_factorAuth'), email)}
      <MenuRow
        title={$st('google_authenticator')}
        testID={securityIds.factor('authenticator')}
        rightView={<Mark isBound={otpState && otpState === OtpState.BOUND} />}
        onPress={() => navigate(MainRouterName.GoogleAuth)}
      />
    </SettingsPageContainer>
  );
}
