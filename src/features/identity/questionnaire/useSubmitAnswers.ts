/*
 * Sends the answers and calls `onDone` once they are known to have arrived. If sending fails, the
 * questionnaire's status decides: 'reviewing' or 'complete' counts as success, and otherwise the
 * user is told and `onDone` isn't called.
 */
import { firstValueFrom } from 'rxjs';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { IdentityService } from '@/lib/account/IdentityService';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { type Answers, toWire } from './answers';
import { getQuestionnaireStatus } from './status';

/** Sends the answers, once however often the button is pressed. */
export function useSubmitAnswers(onDone: () => void): [isBusy: boolean, submit: (answers: Answers) => void] {
  const $st = useStr();
  const { userId = '' } = useAccountInfo();
  const [isBusy, run] = useOneAttempt();
  const submit = async (answers: Answers) => {
    try {
      // A stream that ends without a value also rejects here, and so takes the same path as a
      // failed request.
      await firstValueFrom(IdentityService.answerQuestions(userId, toWire(answers)));
    } catch (error) {
      // The answers may have arrived all the same, with this try or an earlier one.
      const status = await getQuestionnaireStatus().catch(() => undefined);
      // An unknown status and an unknown outcome together call for a dialog. If the status is
      // 'required', the answers haven't arrived, so a toast that suggests another try is enough.
      if (status !== 'reviewing' && status !== 'complete') {
        if (!status && isOutcomeUnknown(error)) tellOutcomeUnknown({ text: $st('questionnaire_unknown') });
        else toast($st('network_error_retry_later'));
        return;
      }
    }
    onDone();
  };
  return [isBusy, (answers) => run(() => submit(answers))];
}
