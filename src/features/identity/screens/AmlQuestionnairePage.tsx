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
  // A questionnaire without questions counts as a failure, since it couldn't be sent.
  return (
    <Loaded of={{ data: first && ([first, ...others] as const), failure: !isLoading, reload }}>
      {(questions) => <QuestionnaireList questions={questions} onDone={onDone} />}
    </Loaded>
  );
}

/** Page with the questions that the law makes the exchange ask about the origin of the user's money. */
export default function AmlQuestionnairePage() {
  const $st = useStr();
  const [isDone, setDone] = useState(false);
  return (
    <FormPage header={<NavigationHeader title={$st('questionnaire_title')} />}>
      {isDone ? <QuestionnaireSuccess /> : <Questions onDone={() => setDone(true)} />}
    </FormPage>
  );
}
