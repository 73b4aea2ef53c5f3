/*
 * Runs the quiz: it gathers one choice per question, checks them on the device and reports a pass
 * to the account. The choices live in this page and are handed to the question items, which send
 * each press back. With a wrong answer nothing is reported, and the page about wrong answers opens
 * instead. The success page opens only after the account request has confirmed the pass.
 */
import { useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { isRecord } from '@/lib/common/isRecord';
import { PButton } from '@/ui/buttons/PButton';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { LeverageCoinExamQItem } from '../parts/LeverageCoinExamQItem';
import { isAnswered, LeverageCoinExam, wrongAnswers } from '../quiz';
import type { QuizAnswers } from '../routes';
import { leveragedIds } from '../testIds';

const styles = StyleSheet.create({ questions: { padding: 16, gap: 12 } });

/** Quiz on leveraged tokens. A user who answers everything right may trade them from then on. */
export default function LeverageCoinExamPage() {
  const $st = useStr();
  // Keyed by the question's place. A missing key means not answered yet, which keeps the submit
  // button disabled; answer 0 counts as answered, as `isAnswered` compares with undefined.
  const [answers, setAnswers] = useState<QuizAnswers>({});
  const [isBusy, run] = useOneAttempt();
  const list = useRef<ScrollViewInstance>(null);
  const submit = () => {
    // `setAnswers` puts a new object in place and leaves the old one as it was, so the page opened
    // here keeps the choices it has to mark.
    if (wrongAnswers(answers).length > 0) {
      navigate('leverageCoinExamFailed', { answer: answers });
      // A user who comes back from the page about the wrong answers begins the quiz again.
      setAnswers({});
      // This page stays mounted under the next one and would keep its scroll position, leaving the
      // user at the last question.
      list.current?.scrollTo({ y: 0, animated: false });
      return;
    }
    run(async () => {
      try {
        // `firstValueFrom` takes the first value and rejects if the stream ends without one, so
        // that case lands in `catch` too.
        const answer = await firstValueFrom(ProgressHud.during(AccountManager.shared.passLCEAction()));
        // Only a literal `true` counts as a pass. An answer of another shape shows the toast, and
        // the choices remain for another try.
        if (isRecord(answer) && answer.passed === true) navigate('leverageCoinExamSuccess');
        else toast($st('lc_quiz_not_saved'));
      } catch (error) {
        toastError(error);
      }
    });
  };
  return (
    <TitledPage title={$st('lc_quiz_title')}>
      <ScrollView ref={list} contentContainerStyle={styles.questions}>
        {LeverageCoinExam.map(({ text }, index) => (
          <LeverageCoinExamQItem
            key={text}
            index={index}
            chosen={answers[index]}
            onPress={(answer) => setAnswers({ ...answers, [index]: answer })}
          />
        ))}
        <PButton
          block
          type="primary"
          testID={leveragedIds.submit}
          text={$st('lc_quiz_submit')}
          disabled={!isAnswered(answers)}
          loading={isBusy}
          onPress={submit}
        />
      </ScrollView>
    </TitledPage>
  );
}
