/*
 * Draws up to two rows: rewards that can be claimed now and the next ones with the time left.
 * PendingRewards reads the two separately, so one that fails or is empty doesn't hide the other,
 * and it passes on only answers with the fields a row needs. A press on the claim button goes to
 * useClaim, which also tells whether the claim is possible and whether one is under way.
 */
import { DateFormatter, useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useEverySecond } from '@/core/useSecondsLeft';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { StakingOpType, type WirePredictedProfit, type WireUnclaimedProfit } from '@/lib/earn/wireStaking';
import { PButton } from '@/ui/buttons/PButton';
import type { Product } from '../routes';
import { coinText, cutAmount } from '../stakingTexts';
import { stakingIds } from '../testIds';
import { OperationRow } from './OperationItem';
import { useClaim } from './useClaim';
import { usePredictedProfit, useUnclaimedProfit } from './useStakedProduct';

/** Row with rewards that the user can claim into their balance. */
function UnclaimedRow({ product, profit }: { product: Product; profit: WireUnclaimedProfit }) {
  const $st = useStr();
  const { claim, canClaim, isBusy } = useClaim(product);
  const { coin } = product;
  // The default satisfies the type and leaves the button disabled, as '0' isn't above zero. The
  // button goes by the cut amount, like the value in OperationRow, so rewards that are shown there
  // as too small can't be claimed.
  const { amount = '0' } = profit;
  return (
    <OperationRow
      op_type={StakingOpType.UNCLAIM_PROFIT}
      coin={coin}
      amount={amount}
      text={coinText(amount, coin)}
      action={
        <PButton
          small
          type="primary"
          testID={stakingIds.claim}
          text={$st('staking_claim')}
          loading={isBusy}
          disabled={!canClaim(profit) || !new SafeDecimal(cutAmount(amount)).gt(0)}
          onPress={() => claim(profit)}
        />
      }
    />
  );
}

/** Row with the next rewards, and when they come. */
function NextRow({ coin, profit }: { coin: string; profit: Required<WirePredictedProfit> }) {
  const $st = useStr();
  const dates = useDateFormatter();
  const { amount, expected_time: time } = profit;
  // Days are folded into the hours because the message takes only hours and minutes: with 39.5
  // hours left, 1 day, 15 hours and 30 minutes become 24 * 1 + 15 = 39 hours and 30 minutes.
  const left = useEverySecond(() => {
    const { day, hour, minute } = DateFormatter.getFormatTimeLasting(time - now());
    return $st('fm_staking_next_issue_time_diff', { hour: 24 * day + hour, minute });
  });
  return (
    <OperationRow
      op_type={StakingOpType.NEXT_PROFIT}
      coin={coin}
      amount={amount}
      text={`${dates.year_minute(time)} (${left})`}
    />
  );
}

/**
 * Rewards that aren't in the balance yet: those that can be claimed, and the next ones. Each of the two can be missing.
 */
export function PendingRewards({ product }: { product: Product }) {
  const unclaimed = useUnclaimedProfit(product).data;
  // Until there is an answer, the amount is undefined and the time 0, so no row is drawn. An
  // answer with amount '0' and time 0 draws none either, since the time has to be above zero.
  const { amount, expected_time = 0 } = usePredictedProfit(product).data ?? {};
  return (
    <>
      {!!unclaimed?.coin && !!unclaimed.amount && <UnclaimedRow product={product} profit={unclaimed} />}
      {amount !== undefined && expected_time > 0 && <NextRow coin={product.coin} profit={{ amount, expected_time }} />}
    </>
  );
}
