import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { ErrorRetryView } from '@/ui/lists/ErrorRetryView';
import { LoadingView } from '@/ui/loading/LoadingView';
import { QuestionnaireList } from '../questionnaire/QuestionnaireList';
import { QuestionnaireSuccess } from '../questionnaire/QuestionnaireSuccess';
import { useQuestions } from '../questionnaire/status';

function Questions({ onDone }: { onDone: () => void }) {
  const { isLoading, answer = [], retry } = useQuestions();
  const [first, ...others] = answer;
  if (isLoading) return <LoadingView />;
  // A questionnaire without questions couldn't be handed in either.
  return first ? (
    <QuestionnaireList questions={[first, ...others]} onDone={onDone} />
  ) : (
    <ErrorRetryView onRetryPress={retry} />
  );
}

/** What the law makes us ask about the origin of a user's money. */
export default function AmlQuestionnairePage() {
  const $st = useStr();
  const [isDone, setDone] = useState(false);
  return (
    <FormPage header={<NavigationHeader title={$st('questionnaire_title')} />}>
      {isDone ? <QuestionnaireSuccess /> : <Questions onDone={() => setDone(true)} />}
    </FormPage>
  );
}
