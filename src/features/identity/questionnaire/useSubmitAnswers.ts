import { firstValueFrom } from 'rxjs';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { IdentityService } from '@/lib/account/IdentityService';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { type Answers, toWire } from './answers';
import { getQuestionnaireStatus } from './status';

/** After a lost answer the service knows whether it has the questionnaire. */
const hasArrived = (error: unknown): Promise<boolean> =>
  isOutcomeUnknown(error)
    ? getQuestionnaireStatus().then(
        (status) => status !== 'required',
        () => false,
      )
    : Promise.resolve(false);

/** Hands the answers in, once. */
export function useSubmitAnswers(onDone: () => void): [isBusy: boolean, submit: (answers: Answers) => void] {
  const $st = useStr();
  const { userId = '' } = useAccountInfo();
  const [isBusy, run] = useOneAttempt();
  const submit = async (answers: Answers) => {
    try {
      await firstValueFrom(IdentityService.answerQuestions(userId, toWire(answers)));
    } catch (error) {
      if (!(await hasArrived(error))) {
        toast($st('network_error_retry_later'));
        return;
      }
    }
    onDone();
  };
  return [isBusy, (answers) => run(() => submit(answers))];
}
