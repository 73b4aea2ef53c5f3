/*
 * Starts a face check when the page opens, and turns its results into an answer or a way out.
 * `useFaceCheck` owns the subscription and returns a `Stage`, which chooses the texts. Success
 * goes through `answer`; after any other ending the page goes back, and the step hears a
 * cancellation. Once a result has shown that the service is still checking, leaving by hand goes
 * through `useQuitQuestion`.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseErrorTips } from '@/core/account/accountErrors';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { useBackPress, useRouteParams } from '@/core/navigation/hooks';
import { useTheme } from '@/core/theme/useTheme';
import { vendorLocale } from '@/features/identity';
import { canCheckFace } from '@/platform/identityCheck';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { hideAlert } from '@/ui/alerts/showAlert';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { Illustration } from '@/ui/icons/Illustration';
import { ChasingDots } from '@/ui/loading/LoadingView';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { useStepAnswer } from '../hooks/useStepAnswer';
import { AccountPage } from '../parts/AccountPage';
import { useAccountPageStyles } from '../parts/useAccountPageStyles';
import { verificationIds } from '../testIds';
import { faceResults } from '../transaction/faceResults';

const styles = StyleSheet.create({
  body: { alignItems: 'center', marginTop: 60, gap: 32 },
  text: { textAlign: 'center' },
});

/** How long the page promises a quick result (ms). Most checks are done by then. */
const SHORT_WAIT = 10_000;
/**
 * Counted from the first result, so the time that the user spends with the vendor isn't part of
 * it.
 */
const LONGEST_WAIT = 180_000;

/**
 * `vendor` lasts until a first undecided result comes in. `short` and `long` divide the wait after
 * it.
 */
type Stage = 'vendor' | 'short' | 'long';

/** Runs the check of the user's face, once. The page goes back if the check ends without success. */
function useFaceCheck(onPassed: () => void): Stage {
  const { txnId, action = '' } = useRouteParams<'verifyWaiting'>();
  const $st = useStr();
  const locale = vendorLocale(useLocale());
  const goBack = useGoBack();
  const [stage, setStage] = useState<Stage>('vendor');
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the page opens
  useEffect(() => {
    if (!txnId) return;
    let handedInAt = 0;
    // `goBack` and `$st` are those of the first render, as the effect doesn't run again.
    const leave = (reason?: string) => {
      if (reason) toast(reason);
      goBack();
    };
    // Comes before the subscription, so the service isn't asked to begin a check that can't be
    // made here.
    if (!canCheckFace) {
      leave($st('face_verify_only_on_phones'));
      return;
    }
    const check = faceResults({ txn_id: txnId, usage: action }, locale).subscribe({
      next: (result) => {
        // Set by the first result and kept from then on, so `waited` starts at 0. At 9999 ms the
        // stage is `short`, at 10000 it is `long`, and an undecided result at 180000 ends the
        // wait.
        handedInAt ||= Date.now();
        const waited = Date.now() - handedInAt;
        // A result other than `PASSED` and the two undecided ones counts as a refusal, even one
        // that this code doesn't know.
        if (result === 'PASSED') onPassed();
        else if (result !== 'PENDING' && result !== 'NOT_STARTED') leave($st('withdraw_verify_failed'));
        else if (waited < LONGEST_WAIT) setStage(waited < SHORT_WAIT ? 'short' : 'long');
        else {
          // Stops first, so that no later result can answer or leave a second time.
          check.unsubscribe();
          SingleAlert({
            title: $st('face_verify_timeout_title'),
            content: $st('face_verify_timeout_tip'),
            enterText: $st('button_ok'),
          }).subscribe();
          // Gives no reason, since the alert already does.
          leave();
        }
      },
      // Before the first result, the error itself tells why the check couldn't begin. After it,
      // the user just reads that the check failed.
      error: (error) => leave(handedInAt ? $st('withdraw_verify_failed') : parseErrorTips($st, error)),
      // An end without any result happens when the user leaves the vendor, which needs no message.
      complete: () => {
        if (!handedInAt) leave();
      },
    });
    // Ends the check if the page closes for another reason, such as the user's choice to quit.
    return () => check.unsubscribe();
  }, []);
  return stage;
}

/** Asks before the user leaves while the service checks the result: leaving ends the withdrawal. */
function useQuitQuestion(): () => void {
  const $st = useStr();
  const goBack = useGoBack();
  // A ref, because the cleanup has to read the value at the moment of closing, and nothing on the
  // page is drawn from it.
  const isOpen = useRef(false);
  useEffect(
    () => () => {
      // The page can close by itself while the question is open, for instance when a result comes
      // in. The question would then stand over the next page.
      if (isOpen.current) hideAlert('normal');
    },
    [],
  );
  return () => {
    isOpen.current = true;
    NormalAlert({
      title: $st('face_verify_waiting_quit_title'),
      content: $st('face_verify_waiting_quit_tip'),
      leftText: $st('face_verify_waiting_stay'),
      rightText: $st('face_verify_waiting_quit'),
    }).subscribe((answer) => {
      // Cleared before `goBack`, so that the closing page doesn't try to hide a question that is
      // already answered.
      isOpen.current = false;
      if (answer === 'right') goBack();
    });
  };
}

/** Page on which the vendor checks the user's face for a large withdrawal, and that waits for the result. */
export default function VerifyWaitingPage() {
  const pageStyles = useAccountPageStyles();
  const theme = useTheme();
  const $st = useStr();
  const { answer } = useStepAnswer(useRouteParams<'verifyWaiting'>());
  // Empty, since the service itself has the result of the check.
  const stage = useFaceCheck(() => answer({}));
  const askToQuit = useQuitQuestion();
  const isHandedIn = stage !== 'vendor';
  // While the user is with the vendor, going back isn't held up. Later, returning true keeps the
  // page open until the question is answered.
  useBackPress(() => {
    if (isHandedIn) askToQuit();
    return isHandedIn;
  });
  return (
    <AccountPage title={$st('face_verify_title')} onBack={isHandedIn ? askToQuit : undefined}>
      <View testID={verificationIds.faceCheck} style={styles.body}>
        <Illustration name="guarded" size={160} />
        <Text style={[pageStyles.textContent, styles.text]}>
          {$st(isHandedIn ? 'face_verify_waiting_tip' : 'face_verify_start_tip')}
        </Text>
        {stage === 'long' ? (
          <Text style={[pageStyles.textContent, styles.text]}>{$st('face_verify_waiting_times')}</Text>
        ) : (
          <ChasingDots size={36} color={theme.zorvik} />
        )}
      </View>
    </AccountPage>
  );
}
