/*
 * Shows the terms of a stake for confirmation and sends the stake only if the service still offers
 * those terms. One subject per question holds the terms, the choice of renewal and whether the
 * terms have moved. The renewal switch and the check before sending both write to it, and the
 * question is built anew from its value. Once the terms match, `useStakingChange` sends the
 * request and tells how it went.
 */
import { BehaviorSubject, firstValueFrom } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { ReportManager } from '@/core/reports/ReportManager';
import { randomUuid } from '@/lib/common/crypto';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { midnightAfter } from '@/lib/earn/fundHours';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { estimateProfit, extraNow } from '@/lib/earn/stakingFigures';
import type { WireStakingProductDetail } from '@/lib/earn/wireStaking';
import { toastError } from '@/ui/overlays/toast';
import { confirmMoney, type MoneyFact } from '@/ui/sheets/confirmMoney';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { coinText, rateText } from '../stakingTexts';
import { useStakingChange } from '../useStakingChange';
import { RenewSwitch } from './RenewSwitch';
import { haveTermsMoved, readTerms } from './stakingTerms';

/**
 * Everything in the question that can change while it is open. The amount isn't part of it, as it
 * stays fixed from the call on.
 */
interface Question {
  terms: WireStakingProductDetail;
  renews: boolean;
  /** The terms have changed since the user last read them. */
  hasMoved: boolean;
}

/**
 * Bonus rate that counts at this moment. The rate, the estimated profit and the note about the
 * last day all go through here, so a bonus that is over disappears from all three at once.
 */
const extraOf = ({ extra_apr, promoted_duration }: WireStakingProductDetail): string =>
  extraNow(extra_apr, promoted_duration?.to_ts);

/** Asks the user once before coins are staked. */
export function useConfirmStake() {
  const $st = useStr();
  const dates = useDateFormatter();
  const sheet = useAppSheet();
  const change = useStakingChange();

  const stake = async ({ coin, product_id }: WireStakingProductDetail, amount: string, repeat: boolean) => {
    void ReportManager.report('zorvik_staking_CpledgeClick');
    const { state } = await change({
      request: StakingApi.doStake({ coin, product_id, amount, repeat, unique_id: randomUuid() }),
      done: () => $st('fm_staking_success'),
      unknown: { title: $st('staking_unknown_title'), text: $st('staking_unknown_text') },
    });
    // After an unknown outcome the coins may be staked already, and a form left open would invite
    // the user to stake them twice. Only a refusal leaves it open.
    if (state !== 'refused') sheet.dismissAll();
  };

  // Builds the rows of the question from the terms alone, so that new terms replace every figure
  // that depends on them.
  const factsOf = (amount: string, terms: WireStakingProductDetail): MoneyFact[] => {
    const { coin, lock_days: days, apr, estimated_end_time: end } = terms;
    const extra = extraOf(terms);
    // Rewards of a term product start when the service says. A missing time becomes 0, which
    // leaves the row out below. A flexible product has `lock_days` 0 and starts at the next
    // midnight.
    const start = days > 0 ? (terms.profit_info?.profit_effective_time ?? 0) : midnightAfter(now());
    // An `apr` of '0.05' with a bonus of '0.01' reads "5% +1% bonus"; without a bonus that counts
    // now, just "5%".
    const rate =
      rateText(apr) + (new SafeDecimal(extra).gt(0) ? ` ${$st('staking_bonus', { rate: rateText(extra) })}` : '');
    const facts: (MoneyFact | false)[] = [
      { name: 'rate', title: $st('fm_staking_apr'), value: rate },
      start > 0 && {
        name: 'start',
        title: $st('fm_staking_confirm_start_time'),
        value: dates.year_minute(start),
      },
      {
        name: 'end',
        title: $st('fm_staking_confirm_end_time'),
        value: days > 0 && end !== undefined ? dates.year_minute(end) : $st('fm_staking_demand_maturity'),
      },
      days > 0 && {
        name: 'profit',
        title: $st('fm_staking_confirm_estimated_profit'),
        value: coinText(estimateProfit(amount, { ...terms, extra_apr: extra }), coin),
      },
      {
        name: 'paid',
        title: $st('fm_staking_confirm_profit_issue_time'),
        value: $st('fm_staking_confirm_demand_profit_issue_time', { time: dates.hour_minute(midnightAfter(now())) }),
      },
    ];
    // Takes out the rows that don't apply. The comparison with `false` also narrows the type to
    // plain facts.
    return facts.filter((fact) => fact !== false);
  };

  return (amount: string, known: WireStakingProductDetail) => {
    const live = new BehaviorSubject<Question>({ terms: known, renews: false, hasMoved: false });

    /**
     * Stakes the coins, unless the terms have changed. A form can stay open for hours, and the user sees new terms
     * first.
     */
    const send = async ({ terms, renews }: Question) => {
      try {
        // Read at the moment of the press, because `terms` may be as old as the form.
        const current = await firstValueFrom(readTerms(terms.product_id));
        if (haveTermsMoved(terms, current, now())) {
          // Starts from `live.value` rather than from the question that was pressed, so a renewal
          // switched on while the terms were being read isn't lost.
          live.next({ ...live.value, terms: current, hasMoved: true });
          return false;
        }
      } catch (failure) {
        // Terms that can't be read can't be compared, so nothing is staked and the question stays
        // open for another try.
        toastError(failure);
        return false;
      }
      // Gives true whatever the outcome is: the user has been told, and the question has done its
      // work.
      await stake(terms, amount, renews);
      return true;
    };

    void confirmMoney((question: Question) => {
      const { terms, renews, hasMoved } = question;
      const { coin, lock_days: days, min_penalty: minPenalty, estimated_end_time: end, promoted_duration } = terms;
      // Copies the question on screen, so that a warning about moved terms survives a tap on the
      // switch.
      const renew = (next: boolean) => live.next({ ...question, renews: next });
      // Notes that don't apply are `false` or left out by their conditions. For 30 days with a
      // `min_penalty` of '0.0001', the note about the fee appears, and the one about the end only
      // if an end is known and renewal is off. With 0 days neither appears, nor does the switch.
      return {
        title: $st('fm_staking_confirm_sheet_title', { coin }),
        leaves: coinText(amount, coin),
        facts: factsOf(amount, terms),
        children: days > 0 && <RenewSwitch renews={renews} onChange={renew} />,
        notes: [
          promoted_duration !== undefined &&
            new SafeDecimal(extraOf(terms)).gt(0) &&
            $st('staking_bonus_ends', { date: dates.year_minute(promoted_duration.to_ts) }),
          days > 0 &&
            !renews &&
            end !== undefined &&
            $st('staking_ends_without_renewal', { date: dates.year_minute(end) }),
          days > 0 &&
            new SafeDecimal(minPenalty).gt(0) &&
            $st('fm_staking_confirm_redeem_fee_desc', { minPenalty: coinText(minPenalty, coin) }),
          $st('staking_whole'),
          $st('fm_staking_confirm_redeem_time_cost_desc'),
          $st('staking_rewards_risk'),
        ],
        warnings: [hasMoved && $st('staking_terms_moved')],
        action: $st('fm_staking_dialog_title'),
        // Sends the question as it was drawn, so the terms compared are those the user has read.
        send: () => send(question),
      };
    }, live);
  };
}
