import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import { map } from 'rxjs';
import { isVerifyCode } from '@/core/account/accountChecks';
import { useAccountData } from '@/core/account/useAccount';
import { sendVerifyCode } from '@/core/account/verifyCodes';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { AccountPage, maskEmail, SentCodeField, SubmitButton, useAccountPageStyles } from '@/features/verification';
import { VerifyType } from '@/lib/account/verifyVocabulary';
import type { SignedPayment } from '@/lib/trade/api/linkedBankCalls';
import { ACH_DEPOSIT_USAGE } from '@/lib/trade/wireLinkedBanks';
import { LeaveButton } from '@/ui/buttons/LeaveButton';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { exactDollars } from '../signPayment';
import { linkedBankIds } from '../testIds';
import { usePayment } from '../usePayment';

const RESEND_WAIT = 60_000;

/**
 * Code that was sent last. The service sends one a minute, so a user who goes back to the amount and returns uses this
 * one.
 */
let lastSent: { email: string; id: string; at: number } | undefined;

/**
 * Keeps the id of the code that confirms a payment. `isSent` tells that a code was sent shortly before the page opened.
 */
function useSentCode(email: string) {
  const [early] = useState(() => {
    const isFresh = lastSent?.email === email && Date.now() - lastSent.at < RESEND_WAIT;
    return isFresh ? lastSent : undefined;
  });
  const [id, setId] = useState(early?.id ?? '');
  const changeId = (next: string) => {
    lastSent = { email, id: next, at: Date.now() };
    setId(next);
  };
  return { id, changeId, isSent: early !== undefined };
}

function CodeForm({ payment }: { payment: SignedPayment }) {
  const $st = useStr();
  const styles = useAccountPageStyles();
  const lang = useLocale();
  const [email] = useAccountData();
  const [code, setCode] = useState('');
  const sent = useSentCode(email);
  const [problem, setProblem] = useState<string>();
  const [isBusy, run] = useOneAttempt();
  const pay = usePayment(payment);

  const submit = async () => {
    // Without the id of a sent code, none can be answered.
    if (!sent.id) return;
    if (!isVerifyCode(code)) {
      setProblem($st('invalid_verification_code_toast'));
      return;
    }
    Keyboard.dismiss();
    const wrong = await pay(code, sent.id);
    // A code confirms one payment.
    if (!wrong) lastSent = undefined;
    setProblem(wrong);
  };
  return (
    <>
      <View style={styles.form}>
        <Text style={styles.textContent}>{$st('ach_code_text', { email: maskEmail(email) })}</Text>
        <SentCodeField
          autoSend={!sent.isSent}
          isFirstSent={sent.isSent}
          verifyType={VerifyType.email_code}
          value={code}
          error={problem}
          setValue={(next) => {
            setCode(next);
            setProblem(undefined);
          }}
          send={(channel) => sendVerifyCode(ACH_DEPOSIT_USAGE, [channel], lang).pipe(map(({ data }) => data))}
          changeCodeId={sent.changeId}
          inputProps={{ returnKeyType: 'done', onSubmitEditing: () => run(submit) }}
        />
      </View>
      <SubmitButton
        text={$st('ach_code_action', { amount: exactDollars(payment.amount) })}
        testID={linkedBankIds.pay}
        fakeDisable={!sent.id}
        loading={isBusy}
        onPress={() => run(submit)}
      />
    </>
  );
}

/** Asks for the emailed code that confirms a payment from a linked account, and then makes the payment. */
export default function ACHVerifyCodePage() {
  const $st = useStr();
  const { payment } = useRouteParams<'AddCashACHVerifyCode'>();
  return (
    <AccountPage title={$st('ach_code_title')}>
      {payment ? <CodeForm payment={payment} /> : <LeaveButton />}
    </AccountPage>
  );
}
