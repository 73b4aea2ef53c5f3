import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { Loaded } from '@/ui/loading/Loaded';
import { QuestionnaireList } from '../questionnaire/QuestionnaireList';
import { QuestionnaireSuccess } from '../questionnaire/QuestionnaireSuccess';
import { useQuestions } from '../questionnaire/status';

function Questions({ onDone }: { onDone: () => void }) {
  const { data: [first, ...others] = [], isLoading, reload } = useQuestions();
  // A questionnaire without questions couldn't be handed in: it counts as a failure.
  return (
    <Loaded of={{ data: first && ([first, ...others] as const), failure: !isLoading, reload }}>
      {(questions) => <QuestionnaireList questions={questions} onDone={onDone} />}
    </Loaded>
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
