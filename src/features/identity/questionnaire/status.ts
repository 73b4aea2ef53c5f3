import { useEffect } from 'react';
import { BehaviorSubject, firstValueFrom } from 'rxjs';
import { parseErrorTips } from '@/core/account/accountErrors';
import { signedInUserId } from '@/core/account/signedInUser';
import { useAccountInfo } from '@/core/account/useAccount';
import { $st } from '@/core/i18n/translate';
import { IdentityService } from '@/lib/account/IdentityService';
import type { QuestionnaireStatus } from '@/lib/account/questionnaire';
import { useAnswer, useSubject } from '@/lib/common/streamHooks';
import { toast } from '@/ui/overlays/toast';

/** The service's last answer, with the user that it is about. All screens share it. */
const shared = new BehaviorSubject<{ userId: string; status: QuestionnaireStatus } | undefined>(undefined);

interface Withdrawal {
  amount?: string;
  withdrawType?: string;
}

/**
 * Asks whether the signed-in user has to answer questions about the origin of their money. After a failure, a toast
 * tells the user.
 */
export async function getQuestionnaireStatus({ amount, withdrawType }: Withdrawal = {}): Promise<QuestionnaireStatus> {
  const userId = signedInUserId();
  try {
    const request = IdentityService.getQuestionnaireStatus({ amount, withdraw_type: withdrawType });
    const status = await firstValueFrom(request);
    if (userId === signedInUserId()) shared.next({ userId, status });
    return status;
  } catch (error) {
    toast(parseErrorTips($st, error));
    throw error;
  }
}

/**
 * Whether the signed-in user has to answer the questionnaire, as far as that is known. The service is asked after each
 * sign-in.
 */
export function useQuestionnaireStatus(): QuestionnaireStatus | undefined {
  const { userId, apiKey, isInitialized } = useAccountInfo();
  const isSignedIn = Boolean(isInitialized && userId && apiKey);
  const known = useSubject(shared);
  useEffect(() => {
    if (isSignedIn && userId) getQuestionnaireStatus().catch(() => {});
  }, [isSignedIn, userId]);
  return isSignedIn && known?.userId === userId ? known?.status : undefined;
}

/** The questions of the questionnaire, with a function that reads them again. */
export const useQuestions = () => useAnswer('questions', IdentityService.getQuestions);
