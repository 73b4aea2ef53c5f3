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

/** Claims rewards into the balance. Until the rewards are read again, the same ones can't be claimed once more. */
export function useClaim({ productId, coin }: Product) {
  const $st = useStr();
  const change = useStakingChange();
  const [isBusy, run] = useOneAttempt();
  const [claimed, setClaimed] = useState<WireUnclaimedProfit>();
  /**
   * Id of a claim that got no answer. Another try for the same rewards uses the same id, so that it counts as one
   * operation.
   */
  const unanswered = useRef<{ rewards: string; id: string }>(undefined);
  const claim = (profit: WireUnclaimedProfit) =>
    run(async () => {
      const { amount = '0' } = profit;
      // A stake earns the same amount each day, so the day tells one day's rewards from the next.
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
