import { useRef, useState } from 'react';
import { firstValueFrom } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { ReportManager } from '@/core/reports/ReportManager';
import { stakingChanged } from '@/core/staking/stakingChanges';
import { useSupportChat } from '@/features/support';
import { randomUuid } from '@/lib/common/crypto';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { WireUnclaimedProfit } from '@/lib/earn/wireStaking';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import type { Product } from '../routes';
import { tellStakingRefusal } from '../stakingErrors';
import { coinText } from '../stakingTexts';

/** Brings rewards into the balance, as they were read: until they are read again, they can't be claimed once more. */
export function useClaim({ productId, coin }: Product) {
  const $st = useStr();
  const contact = useSupportChat();
  const [isBusy, run] = useOneAttempt();
  const [claimed, setClaimed] = useState<WireUnclaimedProfit>();
  /** Of rewards whose claim wasn't answered: another try is the same operation. */
  const unanswered = useRef<{ amount: string; id: string }>(undefined);
  const claim = (profit: WireUnclaimedProfit) =>
    run(async () => {
      const { amount = '0' } = profit;
      void ReportManager.report('zorvik_staking_rewardClick');
      const { id: unique_id } = unanswered.current?.amount === amount ? unanswered.current : { id: randomUuid() };
      unanswered.current = undefined;
      try {
        await firstValueFrom(StakingApi.doClaim({ coin, amount, product_id: productId, unique_id }));
        setClaimed(profit);
        toast($st('staking_claimed', { amount: coinText(amount, coin) }));
      } catch (failure) {
        if (isOutcomeUnknown(failure)) {
          unanswered.current = { amount, id: unique_id };
          setClaimed(profit);
          tellOutcomeUnknown({ text: $st('staking_claim_unknown') });
        } else {
          tellStakingRefusal(failure, $st, contact);
        }
      }
      stakingChanged.next();
    });
  return { claim, canClaim: (profit: WireUnclaimedProfit) => !isBusy && profit !== claimed, isBusy };
}
