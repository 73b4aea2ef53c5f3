/*
 * Guides the user through three numbered steps: get an authenticator, copy the account name and
 * key into it, and type the code that it makes. Copying a value opens an alert that leads to the
 * authenticator or the store. A complete code goes to answerTyped from useStepAnswer, either as
 * soon as it is typed or on confirming. A refusal comes back through the route params as
 * verify_failed, which empties the field and shows the reason, so the same page serves for the
 * next try.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { isVerifyCode } from '@/core/account/accountChecks';
import { parseCodeErrorTips } from '@/core/account/accountErrors';
import { useAccountInfo } from '@/core/account/useAccount';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { AccountPage, AuthenticatorCodeField, PageLink, SubmitButton, useStepAnswer } from '@/features/verification';
import { openURL } from '@/platform/openURL';
import { Illustration } from '@/ui/icons/Illustration';
import type { CustomInputHandle } from '@/ui/inputs/CustomInput';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { ShowRootBannerAlert } from '@/ui/sheets/SingleAlertView';
import { Text } from '@/ui/text/Text';
import { AUTHENTICATOR_SCHEME, AUTHENTICATOR_STORE, keyLink } from '../authenticatorLink';
import { useInstallGA } from '../hooks/useInstallGA';
import { useReportTimeDiff } from '../hooks/useReportTimeDiff';
import { CopyBox } from '../parts/CopyBox';
import { securityIds } from '../testIds';

const { enumFirebase, enumMixpanel } = DATA_REPORT_CHANNEL;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    steps: { marginTop: 24, gap: 24 },
    step: { flexDirection: 'row', gap: 12 },
    number: {
      width: 24,
      height: 24,
      borderRadius: 12,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.c_FFF1EA_26282C,
    },
    numberText: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: theme.zorvik },
    body: { flex: 1, gap: 12 },
    text: { fontSize: 14, lineHeight: 21, color: theme.colorTextAccent },
    guide: { alignSelf: 'flex-start', marginTop: -4 },
  });

function Step({ number, text, children }: { number: number; text: string; children?: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.step}>
      <View style={styles.number}>
        <Text style={styles.numberText}>{number}</Text>
      </View>
      <View style={styles.body}>
        <Text style={styles.text}>{text}</Text>
        {children}
      </View>
    </View>
  );
}

/**
 * Called after the user has copied the account or the key. Offers to open the authenticator, or the store if there is
 * none.
 */
function useAuthenticatorOffer(account: string, key: string) {
  const $st = useStr();
  const isInstalled = useInstallGA();
  // The returned callback is told which value was copied, since the alert's text depends on it
  // when the user has to paste by hand.
  return (copied: 'account' | 'key') => {
    Keyboard.dismiss();
    // The link that carries account and key is used when the authenticator is installed and the
    // platform isn't iOS. The alert then speaks of an automatic import.
    const takesKey = isInstalled && !AppConstants.isIos;
    // Runs when the user confirms the alert. Installed on Android, it opens the key link;
    // installed on iOS, it opens the bare scheme and the user pastes the value; not installed, it
    // opens the store on either platform.
    const open = () => {
      if (takesKey) openURL(keyLink($st('app_name'), account, key));
      else openURL(isInstalled ? AUTHENTICATOR_SCHEME : AUTHENTICATOR_STORE);
    };
    // Used if the key can't be handed over by link: names the value that is on the clipboard now,
    // the key or the account name.
    const byHand = copied === 'key' ? 'account_bind_otp_ga_key_content' : 'account_bind_otp_ga_username_content';
    commonAlertShow({
      title: $st(takesKey ? 'account_bind_otp_auto_import_title' : 'account_bind_otp_ga_title'),
      content: $st(takesKey ? 'account_bind_otp_auto_import_content' : byHand),
      cancelTitle: $st('button_not_now'),
      confirmTitle: $st(takesKey ? 'account_bind_otp_auto_import_confirm' : 'account_bind_otp_ga_open'),
      confirmActon: open,
    });
  };
}

/**
 * Takes the translator as an argument because it is a plain function called from a press handler,
 * where hooks can't run.
 */
function showGuide($st: Translate): void {
  Keyboard.dismiss();
  ShowRootBannerAlert({
    img: <Illustration name="authenticatorForm" size={220} />,
    title: $st('google_authenticator'),
    content: $st('account_bind_otp_image_guide_text'),
    actions: [{ text: $st('button_ok') }],
  });
}

/** Page on which the user takes the key over into their authenticator, and enters the first code that it makes. */
export default function BindOtpPage() {
  const params = useRouteParams<'BindOtpPage'>();
  // verify_failed is undefined until a code has been refused. Without a key in the params, the key
  // box gets an empty text.
  const { bindKey = '', verify_failed } = params;
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { accounts = [] } = useAccountInfo();
  // Just the first account is used, for the label and the key link. It is empty while the accounts
  // aren't known.
  const account = accounts[0]?.account ?? '';
  const [code, setCode] = useState('');
  const [error, setError] = useState('');
  const { isChecking, answerTyped } = useStepAnswer(params);
  const field = useRef<CustomInputHandle>(null);
  // Kept in a ref because nothing on the page shows it; confirm reads it for its report, and a
  // copy needs no new render for this.
  const copied = useRef({ account: false, key: false });
  const offer = useAuthenticatorOffer(account, bindKey);
  useReportTimeDiff();
  // The empty dependency list makes this one report for each time the page is mounted, not for
  // each render.
  useEffect(() => ReportUtils.reportEvent('user_bind_otp_entry', [enumFirebase, enumMixpanel], { t: Date.now() }), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each refusal counts once
  useEffect(() => {
    // The first opening has no refusal, so nothing happens. Later the effect runs when
    // verify_failed is a different object, so two refusals with the same error code still count as
    // two if each brings its own object.
    if (!verify_failed) return;
    setCode('');
    setError(parseCodeErrorTips($st, verify_failed));
    field.current?.focus();
    ReportUtils.reportEvent('user_bind_otp_failed', [enumFirebase, enumMixpanel], {
      t: Date.now(),
      err: verify_failed.code,
    });
  }, [verify_failed]);

  // Takes the code as an argument instead of reading the state: change calls it in the same tick
  // as setCode, when `code` still holds the text before the last digit.
  const send = (otp_code: string) => {
    // A complete code is sent while typing, so a press on the button may follow at once. This
    // drops the second attempt while the first is being checked.
    if (isChecking) return;
    // Matters for confirm, which passes on whatever is in the field. Codes from change have passed
    // this check already.
    if (!isVerifyCode(otp_code)) {
      setError($st('invalid_verification_code_toast'));
      return;
    }
    Keyboard.dismiss();
    answerTyped({ otp_code });
  };
  // Any edit removes the old error. Once isVerifyCode accepts the text, it is sent without a
  // press, and in that case the confirm event isn't reported.
  const change = (text: string) => {
    setCode(text);
    setError('');
    if (isVerifyCode(text)) send(text);
  };
  // Runs for the button and the keyboard's done key. The report tells whether account (value1) and
  // key (value2) were copied during this visit, and is made even if send then turns the code down.
  const confirm = () => {
    const { account: value1, key: value2 } = copied.current;
    ReportUtils.reportEvent('zorvik_google_auth_confirm', [enumFirebase], { value1, value2 });
    send(code);
  };
  // The flag is set before the alert opens, so the copy counts whether or not the user accepts the
  // offer.
  const noteCopied = (what: 'account' | 'key') => {
    copied.current[what] = true;
    offer(what);
  };

  // The account is shown with the app's name in front, as in `Name(account)`, or as the bare name
  // if there is no account. With submitBehavior 'submit' the done key doesn't blur the field, so
  // after an incomplete code the user can type on; send closes the keyboard itself once a code is
  // accepted.
  return (
    <AccountPage title={$st('ga_bind_install_guide_title')}>
      <View style={styles.steps}>
        <Step number={1} text={$st('google_auth_bind_step_1')}>
          <PageLink
            text={$st('account_bind_otp_image_guide')}
            testID={securityIds.guide}
            style={styles.guide}
            onPress={() => showGuide($st)}
          />
        </Step>
        <Step number={2} text={$st('google_auth_bind_step_2')}>
          <CopyBox
            what="account"
            label={$st('google_authenticator_account_name')}
            text={account ? `${$st('app_name')}(${account})` : $st('app_name')}
            onCopied={() => noteCopied('account')}
          />
          <CopyBox
            what="key"
            label={$st('google_authenticator_key')}
            text={bindKey}
            onCopied={() => noteCopied('key')}
          />
        </Step>
        <Step number={3} text={$st('google_auth_bind_step_3')}>
          <AuthenticatorCodeField
            ref={field}
            value={code}
            error={error}
            setValue={change}
            inputProps={{ returnKeyType: 'done', submitBehavior: 'submit', onSubmitEditing: confirm }}
          />
        </Step>
      </View>
      <SubmitButton
        text={$st('trade_enter')}
        testID={securityIds.confirmCode}
        loading={isChecking}
        fakeDisable={!isVerifyCode(code)}
        onPress={confirm}
      />
    </AccountPage>
  );
}
