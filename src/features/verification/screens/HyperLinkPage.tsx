/*
 * Sends a link by email or text message and waits until the user has opened it. `useConfirmLink`
 * sends the link, counts down to the next send and reports how the wait ends: a confirmed link
 * becomes an answer through `useStepAnswer`, an expired one leads to an alert and back. `way`
 * picks the texts, the address on show and the argument of `send`. The countdown and the flags of
 * the two hooks decide what the button and the line above it say.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SupportLink } from '@/features/support';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { Illustration } from '@/ui/icons/Illustration';
import { Spinner } from '@/ui/loading/Spinner';
import { Text } from '@/ui/text/Text';
import { useSpoken } from '@/ui/text/useSpoken';
import { useStepAnswer } from '../hooks/useStepAnswer';
import { AccountPage } from '../parts/AccountPage';
import { PageLink } from '../parts/PageLink';
import { SubmitButton } from '../parts/SubmitButton';
import { useAccountPageStyles } from '../parts/useAccountPageStyles';
import { verificationIds } from '../testIds';
import { useConfirmLink } from '../transaction/useConfirmLink';
import { LINK_LIFE_MINUTES } from '../transaction/whenLinkConfirmed';

/**
 * `state` keeps a height of 20 even when it is empty. A line of `quiet` text is 18 high, so the
 * button below doesn't jump when the first one appears.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    picture: { alignItems: 'center', marginTop: 32, marginBottom: 24 },
    target: { marginTop: 12, fontSize: 15, lineHeight: 21, fontWeight: '500', color: theme.accent },
    state: { minHeight: 20, marginTop: 16, flexDirection: 'row', alignItems: 'center', gap: 8 },
    links: { marginTop: 24, alignItems: 'center', gap: 24 },
  });

/**
 * The keys are also those of `verifyAccount`, and the values that `send` takes. `other` is the
 * text of the link that switches to the opposite way.
 */
const WAYS = {
  email: {
    tips: 'withdraw_safe_send_verify_to_email_tips',
    target: 'safe_verify_email',
    other: 'safe_verify_change_to_phone',
  },
  sms: {
    tips: 'withdraw_safe_send_verify_to_phone_tips',
    target: 'safe_verify_phone',
    other: 'safe_verify_change_to_email',
  },
} as const;

/** Page on which the user confirms a large withdrawal by a link in an email or a text message. */
export default function HyperLinkPage() {
  const params = useRouteParams<'HyperLinkPage'>();
  const { verifyAccount = {} } = params;
  const styles = useStyle(createStyles);
  const pageStyles = useAccountPageStyles();
  const theme = useTheme();
  const $st = useStr();
  const goBack = useGoBack();
  // Email goes first if there are both addresses. The link that switches is shown only with both,
  // so with a single address `way` stays as it starts.
  const [way, setWay] = useState<keyof typeof WAYS>(verifyAccount.email ? 'email' : 'sms');
  const { isChecking, answer } = useStepAnswer(params);
  // The answer is empty because the service itself knows that the link was opened.
  const { send, isSending, isSent, secondsLeft } = useConfirmLink(params, {
    onConfirmed: () => answer({}),
    onExpired: () => {
      SingleAlert({
        title: $st('withdraw_safe_verify_timeout_title'),
        content: $st('withdraw_safe_verify_timeout_desc', { minute: LINK_LIFE_MINUTES }),
        enterText: $st('button_ok'),
      }).subscribe();
      // Runs right after the alert is asked for, without waiting for its button.
      goBack();
    },
  });
  const texts = WAYS[way];
  // During the countdown the button shows the seconds, and the link to the other way is hidden.
  // With `secondsLeft` at 1 this still holds; at 0 it ends.
  const isWaiting = secondsLeft > 0;
  // Undefined until a link is sent, which leaves the line empty. Once the answer is given, the
  // text changes from waiting to confirmed and the spinner goes.
  const state = isSent ? $st(isChecking ? 'withdraw_safe_link_confirmed' : 'withdraw_safe_link_waiting') : undefined;
  useSpoken(state);
  // Shown when no countdown runs, so after a send it is the label for sending again.
  const sendText = isSent ? $st('withdraw_safe_send_verify_finished') : $st('withdraw_safe_send_verify');
  return (
    <AccountPage title={$st('withdraw_safe_verify')}>
      <View style={styles.picture}>
        <Illustration name="guarded" size={122} />
      </View>
      <Text style={pageStyles.textContent}>{$st(texts.tips, { number: LINK_LIFE_MINUTES })}</Text>
      <Text style={styles.target}>{`${$st(texts.target)} ${verifyAccount[way] ?? ''}`}</Text>
      <View style={styles.state} accessibilityLiveRegion="polite">
        {isSent && !isChecking && <Spinner size="small" color={theme.secondary} />}
        {state && <Text style={pageStyles.quiet}>{state}</Text>}
      </View>
      <SubmitButton
        text={isWaiting ? $st('account_verify_resend_time', { seconds: secondsLeft }) : sendText}
        testID={verificationIds.sendLink}
        loading={isSending || isChecking}
        fakeDisable={isWaiting}
        onPress={() => send(way)}
      />
      <View style={styles.links}>
        {verifyAccount.email && verifyAccount.sms && !isWaiting && (
          <PageLink
            text={$st(texts.other)}
            testID={verificationIds.otherLink}
            onPress={() => setWay(way === 'email' ? 'sms' : 'email')}
          />
        )}
        <SupportLink />
      </View>
    </AccountPage>
  );
}
