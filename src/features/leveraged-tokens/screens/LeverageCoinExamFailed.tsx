/*
 * Shows the whole quiz again with marks, headed by the numbers of the questions that were answered
 * wrong. The choices arrive as a route parameter, and the items get no `onPress`, so nothing can
 * be changed here. The button goes back to the quiz page, which has cleared its choices by then.
 */
import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { PButton } from '@/ui/buttons/PButton';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Notes } from '@/ui/text/Notes';
import { LeverageCoinExamQItem } from '../parts/LeverageCoinExamQItem';
import { LeverageCoinExam, wrongAnswers } from '../quiz';
import type { QuizAnswers } from '../routes';
import { leveragedIds } from '../testIds';

const styles = StyleSheet.create({ questions: { padding: 16, gap: 12 } });
/**
 * Used when the route has no choices. Each question then counts as wrong, and only the right
 * answers are marked.
 */
const NO_ANSWERS: QuizAnswers = {};

/** Page that shows which answers of the quiz were wrong, and which are right. */
export default function LeverageCoinExamFailed() {
  const $st = useStr();
  const navigation = useNavigation();
  const { answer = NO_ANSWERS } = useRouteParams<'leverageCoinExamFailed'>();
  // Turns places from 0 into the numbers that the items show. Choices 1, 0, 0, 2, 0 against right
  // answers 1, 2, 0, 2, 1 give places 1 and 4, shown as "2, 5".
  const wrong = wrongAnswers(answer).map((index) => index + 1);
  return (
    <TitledPage title={$st('leverage_coin_test_answer_failed')}>
      <ScrollView contentContainerStyle={styles.questions}>
        <Notes lines={[$st('leverage_coin_test_answer_failed_desc', { indexs: wrong.join(', ') })]} />
        {LeverageCoinExam.map(({ text }, index) => (
          <LeverageCoinExamQItem key={text} index={index} chosen={answer[index]} />
        ))}
        <PButton
          block
          type="primary"
          testID={leveragedIds.again}
          text={$st('re_answer')}
          onPress={() => navigation.goBack()}
        />
      </ScrollView>
    </TitledPage>
  );
}
