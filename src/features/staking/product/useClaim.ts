import { useRef, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { ReportManager } from '@/core/reports/ReportManager';
import { forgetRewards } from '@/core/staking/useStakingRewards';
import { randomUuid } from '@/lib/common/crypto';
import { DAY } from '@/lib/common/durations';
import { now } from '@/lib/common/serverTime';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { WireUnclaimedProfit } from '@/lib/earn/wireStaking';
import { useOneAttempt } from '@/ui/useOneAttempt';
import type { Product } from '../routes';
import { coinText } from '../stakingTexts';
import { useStakingChange } from '../useStakingChange';

/** Brings rewards into the balance, as they were read: until they are read again, they can't be claimed once more. */
export function useClaim({ productId, coin }: Product) {
  const $st = useStr();
  const change = useStakingChange();
  const [isBusy, run] = useOneAttempt();
  const [claimed, setClaimed] = useState<WireUnclaimedProfit>();
  /** Of rewards whose claim wasn't answered: another try is the same operation. */
  const unanswered = useRef<{ rewards: string; id: string }>(undefined);
  const claim = (profit: WireUnclaimedProfit) =>
    run(async () => {
      const { amount = '0' } = profit;
      // A stake earns the same each day: as much on the next one is something else.
      const rewards = `${amount} ${Math.floor(now() / DAY)}`;
      const id = unanswered.current?.rewards === rewards ? unanswered.current.id : randomUuid();
      void ReportManager.report('zorvik_staking_rewardClick');
      const { state } = await change({
        request: StakingApi.doClaim({ coin, amount, product_id: productId, unique_id: id }),
        done: () => $st('staking_claimed', { amount: coinText(amount, coin) }),
        unknown: { text: $st('staking_claim_unknown') },
      });
      unanswered.current = state === 'unknown' ? { rewards, id } : undefined;
      if (state === 'refused') return;
      setClaimed(profit);
      forgetRewards(productId);
    });
  return { claim, canClaim: (profit: WireUnclaimedProfit) => !isBusy && profit !== claimed, isBusy };
}
