/*
 * Asks the user to confirm a redemption and sends it only while the fee on screen is still the
 * current one. The returned function opens a question fed by a subject that holds the fee. Each
 * press reads the fee again and either puts a changed fee into that subject, which asks anew, or
 * hands over to `redeem`. Failures of the request itself are told by `useStakingChange`, so this
 * code only decides which sheets stay open.
 */
import { BehaviorSubject, catchError, firstValueFrom, map, of } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { ReportManager } from '@/core/reports/ReportManager';
import { stakingChanged } from '@/core/staking/stakingChanges';
import { randomUuid } from '@/lib/common/crypto';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { type ActiveStakeRecord, isOver } from '@/lib/earn/stakingFigures';
import { toast, toastError } from '@/ui/overlays/toast';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { coinText } from '../stakingTexts';
import { useStakingChange } from '../useStakingChange';

/**
 * What the open question shows, as one value, so that a new fee and its warning appear together.
 * `fee` is a decimal string in the coin of the stake.
 */
interface Fee {
  fee: string;
  /** The fee has changed since the user last read it. */
  hasMoved: boolean;
}

/** Whether a stake no longer exists: it was renewed as another stake, or redeemed elsewhere. */
const isGone = ({ productId, txid }: ActiveStakeRecord): Promise<boolean> =>
  firstValueFrom(
    StakingApi.getActiveStaking(productId).pipe(
      map((stakes) => !stakes.some((stake) => stake.txid === txid)),
      catchError(() => of(false)),
    ),
  );

/** Asks the user once before a stake is redeemed. The fee in the question is the one that is charged. */
export function useConfirmRedeem() {
  const $st = useStr();
  const dates = useDateFormatter();
  const sheet = useAppSheet();
  const change = useStakingChange();

  const redeem = async (stake: ActiveStakeRecord, arrives: string) => {
    const { coin, productId, accountId, amount, txid, days } = stake;
    // A stake with `days` 0 has no term to break, so it never counts as early.
    const isEarly = days > 0 && !isOver(stake, now());
    void ReportManager.report(isEarly ? 'zorvik_staking_EredemptionClick' : 'zorvik_staking_CredemptionClick');
    const wanted = { coin, amount, product_id: productId, account_id: accountId, unstake_id: txid };
    // A failed request doesn't reject here: `change` tells the user and resolves with a state,
    // which has to be looked at afterwards.
    const { state } = await change({
      request: StakingApi.doRedeem({ ...wanted, unique_id: randomUuid() }),
      done: () => $st('staking_redeemed', { amount: arrives }),
      unknown: { title: $st('staking_redeem_unknown_title'), text: $st('staking_unknown_text') },
    });
    // An unknown outcome closes the sheets too, because the stake may already be redeemed. After a
    // refusal they stay, so that the user can try something else.
    if (state !== 'refused') sheet.dismissAll();
  };

  return (stake: ActiveStakeRecord, penalty: string) => {
    const { coin, amount, maturity, repeat, txid } = stake;
    const live = new BehaviorSubject<Fee>({ fee: penalty, hasMoved: false });
    // With an amount of '2' and a fee of '0.0001', 1.9999 arrives.
    const arrivesFor = (fee: string) => coinText(new SafeDecimal(amount).sub(fee).toString(), coin);

    /** Redeems the stake, unless the fee has changed. Fees fall from day to day, and the user sees a new one first. */
    const send = async (fee: string) => {
      try {
        const current = await firstValueFrom(StakingApi.getPenalty(txid));
        // Compared as numbers, so '0.10' and '0.1' are the same fee.
        if (!new SafeDecimal(current).eq(fee)) {
          // The question built from this value carries the new fee into its own `send`, so the
          // next press compares with what the user now sees.
          live.next({ fee: current, hasMoved: true });
          return false;
        }
      } catch (failure) {
        // The fee can't be read for a stake that is gone, so that is checked before the failure is
        // shown. If the check fails as well, `isGone` answers false and the first failure is told.
        if (!(await isGone(stake))) {
          toastError(failure);
          return false;
        }
        toast($st('staking_redeem_gone'));
        // `change` isn't reached on this path, so the lists that still show the stake are told
        // here.
        stakingChanged.next();
        return true;
      }
      // The question is finished even if the service refuses, since `change` has told the user by
      // then.
      await redeem(stake, arrivesFor(fee));
      return true;
    };

    void confirmMoney(({ fee, hasMoved }: Fee) => {
      const isCharged = new SafeDecimal(fee).gt(0);
      return {
        title: $st('staking_redeem_title'),
        leaves: coinText(amount, coin),
        from: $st('staking_redeem_from'),
        facts: [
          {
            name: 'fee',
            title: $st('fm_staking_confirm_redeem_fee'),
            value: isCharged ? coinText(fee, coin) : $st('staking_no_fee'),
          },
          { name: 'arrives', title: $st('staking_redeem_arrives'), value: arrivesFor(fee) },
          {
            name: 'time',
            title: $st('fm_staking_confirm_redeem_time_cost'),
            value: $st('staking_redeem_within'),
          },
          { name: 'profit', title: $st('fm_redeem_total_profit'), value: coinText(stake.profit, coin) },
        ],
        notes: [
          $st('staking_rewards_stay'),
          isCharged &&
            maturity !== undefined &&
            $st(repeat ? 'staking_redeem_renews' : 'staking_redeem_early', { date: dates.year_minute(maturity) }),
        ],
        warnings: [hasMoved && $st('staking_fee_moved')],
        action: $st('redeem'),
        // Binds the fee of this very question, not the latest one in `live`: what the user read is
        // what gets checked.
        send: () => send(fee),
      };
    }, live);
  };
}
