/*
 * Shows the closing screen of the questionnaire, whose single button leads back to where the user
 * came from. On mounting it also asks the service for the status, which refreshes the value that
 * all screens share.
 */
import { useEffect } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { Illustration } from '@/ui/icons/Illustration';
import { ResultView } from '@/ui/layout/ResultView';
import { identityIds } from '../testIds';
import { getQuestionnaireStatus } from './status';

/** Says that the answers have arrived, and that their review may take a while. */
export function QuestionnaireSuccess() {
  const $st = useStr();
  const goBack = useGoBack();
  useEffect(() => {
    // The result reaches other screens through `shared`, not through this call. A toast has
    // already told of a failure, so the catch only prevents an unhandled rejection.
    getQuestionnaireStatus().catch(() => {});
  }, []);
  return (
    <ResultView
      picture={<Illustration name="guarded" size={120} />}
      title={$st('submit_success')}
      lines={[$st('questionnaire_success_desc')]}
      button={{ text: $st('button_done'), testID: identityIds.done, onPress: goBack }}
    />
  );
}
