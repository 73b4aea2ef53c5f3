import { firstValueFrom, type Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { stakingChanged } from '@/core/staking/stakingChanges';
import { useSupportChat } from '@/features/support';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';
import { tellStakingRefusal } from './stakingErrors';

interface Change<T> {
  /** Sent once. */
  request: Observable<T>;
  done: (answer: T) => string;
  /** Texts for the user when nobody knows whether the change was made. */
  unknown: { title?: string; text: string };
}

type Outcome<T> = { state: 'done'; answer: T } | { state: 'unknown' | 'refused' };

/** Changes something that is staked, tells how that went, and has everything read again. */
export function useStakingChange(): <T>(change: Change<T>) => Promise<Outcome<T>> {
  const $st = useStr();
  const contact = useSupportChat();
  return async <T>({ request, done, unknown }: Change<T>) => {
    let outcome: Outcome<T>;
    try {
      const answer = await firstValueFrom(request);
      outcome = { state: 'done', answer };
      // The wallet adds staked coins to the balance. The stored balance still contains the same coins, which would
      // count twice.
      BalanceProvider.instance.notifyRefreshBalance();
      toast(done(answer));
    } catch (failure) {
      const isUnknown = isOutcomeUnknown(failure);
      outcome = { state: isUnknown ? 'unknown' : 'refused' };
      if (isUnknown) tellOutcomeUnknown(unknown);
      else tellStakingRefusal(failure, $st, contact);
    }
    stakingChanged.next();
    return outcome;
  };
}
