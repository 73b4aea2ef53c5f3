/*
 * Removes the authenticator after the user has typed a code from it. An alert on opening warns of
 * the time without withdrawals. useUnbindAuthenticator holds the code, the error and the request,
 * and useFreshOtpState decides whether the form is shown at all.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import {
  AccountPage,
  AuthenticatorCodeField,
  SubmitButton,
  useAccountPageStyles,
  useOpeningAlert,
} from '@/features/verification';
import { OtpState } from '@/lib/account/verifyVocabulary';
import { Loaded } from '@/ui/loading/Loaded';
import { Notes } from '@/ui/text/Notes';
import { Text } from '@/ui/text/Text';
import { useFreshOtpState } from '../hooks/useFreshOtpState';
import { useUnbindAuthenticator } from '../hooks/useUnbindAuthenticator';
import { securityIds } from '../testIds';

/** Time without withdrawals after the authenticator is removed. */
const REST_HOURS = 24;

const styles = StyleSheet.create({ notes: { marginTop: 20 } });

/**
 * All hooks stand above the early return, because React needs the same hooks in the same order on
 * each render, also when the state changes from loading to bound.
 */
export default function GoogleAuthUnBindPage() {
  const pageStyles = useAccountPageStyles();
  const $st = useStr();
  const known = useFreshOtpState();
  const { code, error, isBusy, change, submit } = useUnbindAuthenticator();
  useOpeningAlert({
    title: $st('account_reset_ga_2fa'),
    content: $st('ga_unbind_account_title_tip', { hour: REST_HOURS }),
    confirmTitle: $st('button_ok'),
  });
  // The page only opens if there is an authenticator, and closes once the authenticator is removed. In any other state,
  // the answer hasn't come yet, or the page is about to close.
  if (known.data !== OtpState.BOUND) {
    // Clearing data keeps Loaded from taking a state such as "not bound" for loaded content, while
    // the other fields of `known` still reach it.
    return (
      <AccountPage title={$st('account_reset_ga_2fa')}>
        <Loaded of={{ ...known, data: undefined }} height={320}>
          {() => null}
        </Loaded>
      </AccountPage>
    );
  }
  // submit is wrapped in arrow functions so that it gets no arguments; passed directly, it would
  // receive the press or keyboard event.
  return (
    <AccountPage title={$st('account_reset_ga_2fa')}>
      <View style={pageStyles.form}>
        <Text style={pageStyles.textContent}>{$st('ga_unbind_account_title')}</Text>
        <AuthenticatorCodeField
          value={code}
          error={error}
          setValue={change}
          inputProps={{ returnKeyType: 'done', submitBehavior: 'submit', onSubmitEditing: () => submit() }}
        />
      </View>
      <View style={styles.notes}>
        <Notes lines={[$st('ga_unbind_account_title_tips')]} />
      </View>
      <SubmitButton
        text={$st('trade_enter')}
        testID={securityIds.confirmCode}
        loading={isBusy}
        fakeDisable={!code}
        onPress={() => submit()}
      />
    </AccountPage>
  );
}
