import { BehaviorSubject, firstValueFrom } from 'rxjs';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { ReportManager } from '@/core/reports/ReportManager';
import { stakingChanged } from '@/core/staking/stakingChanges';
import { GetMoreCoins, PositionSheet, shortfallOf, useAmountEntry } from '@/features/bots';
import { useSupportChat } from '@/features/support';
import { randomUuid } from '@/lib/common/crypto';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { estimateProfit } from '@/lib/earn/stakingFigures';
import type { WireStakingProductDetail } from '@/lib/earn/wireStaking';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast, toastBottom } from '@/ui/overlays/toast';
import { confirmMoney, type MoneyFact } from '@/ui/sheets/confirmMoney';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { PolicyRow } from '../policy/PolicyRow';
import { useStakingPolicy } from '../policy/stakingPolicy';
import { tellStakingRefusal } from '../stakingErrors';
import { coinText, rateText } from '../stakingTexts';
import { RenewSwitch } from './RenewSwitch';

const PLACES = 8;

/** The one question before coins are staked. */
function useConfirmStake(terms: WireStakingProductDetail) {
  const $st = useStr();
  const dates = useDateFormatter();
  const sheet = useAppSheet();
  const contact = useSupportChat();
  const { coin, product_id, lock_days: days, apr, extra_apr: extra = '0', min_penalty: minPenalty } = terms;

  const send = async (amount: string, repeat: boolean) => {
    void ReportManager.report('zorvik_staking_CpledgeClick');
    try {
      await firstValueFrom(StakingApi.doStake({ coin, product_id, amount, repeat, unique_id: randomUuid() }));
      sheet.dismissAll();
      toast($st('fm_staking_success'));
    } catch (failure) {
      if (isOutcomeUnknown(failure)) {
        sheet.dismissAll();
        tellOutcomeUnknown({ title: $st('staking_unknown_title'), text: $st('staking_unknown_text') });
      } else {
        tellStakingRefusal(failure, $st, contact);
      }
    }
    stakingChanged.next();
    return true;
  };

  const factsOf = (amount: string): MoneyFact[] => {
    const { profit_effective_time: start } = terms.profit_info ?? {};
    const { estimated_end_time: end } = terms;
    const rate =
      rateText(apr) + (new SafeDecimal(extra).gt(0) ? ` ${$st('staking_bonus', { rate: rateText(extra) })}` : '');
    const facts: (MoneyFact | false)[] = [
      { name: 'rate', title: $st('fm_staking_apr'), value: rate },
      start !== undefined && {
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
        value: coinText(estimateProfit(amount, terms), coin),
      },
      {
        name: 'paid',
        title: $st('fm_staking_confirm_profit_issue_time'),
        value: $st('fm_staking_confirm_demand_profit_issue_time'),
      },
    ];
    return facts.filter((fact) => fact !== false);
  };

  return (amount: string) => {
    const renewal = new BehaviorSubject(false);
    void confirmMoney(
      (renews: boolean) => ({
        title: $st('fm_staking_confirm_sheet_title', { coin }),
        leaves: coinText(amount, coin),
        facts: factsOf(amount),
        children: days > 0 && <RenewSwitch renews={renews} onChange={(next) => renewal.next(next)} />,
        notes: [
          days > 0 &&
            new SafeDecimal(minPenalty).gt(0) &&
            $st('fm_staking_confirm_redeem_fee_desc', { minPenalty: coinText(minPenalty, coin) }),
          $st('fm_staking_confirm_redeem_time_cost_desc'),
          $st('staking_rewards_risk'),
        ],
        action: $st('fm_staking_dialog_title'),
        send: () => send(amount, renews),
      }),
      renewal,
    );
  };
}

/** Asks how much is staked. */
export function FMStakingView({ terms }: { terms: WireStakingProductDetail }) {
  const $st = useStr();
  const confirm = useConfirmStake(terms);
  const [isAgreed, agree] = useStakingPolicy();
  const { coin, min_amount: least, max_amount: room } = terms;
  const available = useCoinBalance(coin)?.available;
  const isAllFree = available !== undefined && new SafeDecimal(available).lte(room);
  const entry = useAmountEntry({
    coin,
    places: PLACES,
    least,
    most: available === undefined ? undefined : SafeDecimal.min(available, room).toString(),
    // Less than the balance: as "available" it would look as if coins were missing.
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
      onConfirm={(amount) => (isAgreed ? confirm(amount) : toastBottom($st('staking_agree_first')))}
    >
      {shortfall && <GetMoreCoins {...shortfall} />}
      <PolicyRow isAgreed={isAgreed} onChange={agree} />
    </PositionSheet>
  );
}
