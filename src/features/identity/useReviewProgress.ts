import { useEffect, useState } from 'react';
import { catchError, EMPTY, exhaustMap, timer } from 'rxjs';
import { dispatchAccount, TYPE_ACCOUNT_USER_KYC } from '@/core/account/accountActions';
import { getTopKycLevelData } from '@/core/account/kycStatus';
import { forUser } from '@/core/account/signedInUser';
import { useAccountInfo } from '@/core/account/useAccount';
import { AccountService } from '@/lib/account/AccountService';
import type { KycInfo } from '@/lib/account/kycVocabulary';
import type { Loads } from '@/ui/loading/Loaded';
import { isRefusal } from './standing';

const INTERVAL = 20_000;

export type Progress = 'verified' | 'reviewing' | 'refused';

function progressOf(data: KycInfo, isFirst: boolean): Progress {
  if (data.kycLevel === 2) return 'verified';
  const isRefused = isRefusal(getTopKycLevelData(data.kycInfo?.levelInfo)?.result);
  // No review is done within a moment, so a refusal in the first answer belongs to earlier documents.
  return isRefused && !isFirst ? 'refused' : 'reviewing';
}

/**
 * Progress of the review of documents that the user has just sent. It is asked for every 20 seconds, even after a
 * failure.
 */
export function useReviewProgress(): Loads<Progress> {
  const { userId } = useAccountInfo();
  const [progress, setProgress] = useState<Progress>();
  const [failure, setFailure] = useState<unknown>();
  const [attempt, setAttempt] = useState(0);
  const isOver = progress === 'verified' || progress === 'refused';
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new attempt asks at once
  useEffect(() => {
    if (!userId || isOver) return;
    const ask = () =>
      AccountService.getKycData().pipe(
        catchError((error) => {
          setFailure(error);
          return EMPTY;
        }),
      );
    let isFirst = true;
    const polling = timer(0, INTERVAL)
      .pipe(exhaustMap(ask), forUser(userId))
      .subscribe((kycData) => {
        dispatchAccount(TYPE_ACCOUNT_USER_KYC, { kycData });
        setProgress(progressOf(kycData, isFirst));
        isFirst = false;
      });
    return () => polling.unsubscribe();
  }, [userId, isOver, attempt]);
  const reload = () => {
    setFailure(undefined);
    setAttempt(attempt + 1);
  };
  return { data: progress, failure, reload };
}
