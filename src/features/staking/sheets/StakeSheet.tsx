/*
 * Asks for an amount to stake, bounded by the product's minimum and by the lower of the free
 * balance and the room left in the terms. The amount goes on to `useConfirmStake` only if the
 * policy has been agreed to; otherwise a toast asks for that first.
 */
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { GetMoreCoins, PositionSheet, shortfallOf, useAmountEntry } from '@/features/bots';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireStakingProductDetail } from '@/lib/earn/wireStaking';
import { toastBottom } from '@/ui/overlays/toast';
import { PolicyRow } from '../policy/PolicyRow';
import { useStakingPolicy } from '../policy/stakingPolicy';
import { useConfirmStake } from './useConfirmStake';

const PLACES = 8;

/** Sheet that asks how much the user wants to stake. */
export function FMStakingView({ terms }: { terms: WireStakingProductDetail }) {
  const $st = useStr();
  const confirm = useConfirmStake();
  const [isAgreed, agree] = useStakingPolicy();
  const { coin, min_amount: least, max_amount: room } = terms;
  const available = useCoinBalance(coin)?.available;
  // Tells which limit applies, and with it the wording. With 5 coins free and room for 3, the most
  // is 3 and the product's limit is named; with 2 free, the most is 2 and the balance is named.
  // Equal values count as the balance.
  const isAllFree = available !== undefined && new SafeDecimal(available).lte(room);
  const entry = useAmountEntry({
    coin,
    places: PLACES,
    least,
    most: available === undefined ? undefined : SafeDecimal.min(available, room).toString(),
    // If the limit is lower than the balance, it isn't called "available": it would look as if coins were missing.
    mostName: available === undefined || isAllFree ? undefined : 'staking_most',
    tooMuch: isAllFree ? 'staking_most_balance' : 'staking_most_product',
    missing: 'staking_amount_missing',
  });
  const shortfall = shortfallOf(coin, available, least, entry.text);
  return (
    <PositionSheet
      title="staking_sheet_title"
      action="staking_continue"
      text="staking_sheet_text"
      entry={entry}
      onConfirm={(amount) => (isAgreed ? confirm(amount, terms) : toastBottom($st('staking_agree_first')))}
    >
      {shortfall && <GetMoreCoins {...shortfall} />}
      <PolicyRow isAgreed={isAgreed} onChange={agree} />
    </PositionSheet>
  );
}
