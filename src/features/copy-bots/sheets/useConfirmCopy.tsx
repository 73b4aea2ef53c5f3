import { useAccountInfo } from '@/core/account/useAccount';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { type SwapDeal, swapFacts } from '@/core/swap/swapDeal';
import { checkLeveragedOrder, leveragedOrderOf, useLeveragedCheck } from '@/features/leveraged-tokens';
import { useMarketChecks } from '@/features/trading';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now as serverNow } from '@/lib/common/serverTime';
import { useHandedOn } from '@/lib/common/streamHooks';
import type { CopyWish } from '@/lib/trade/api/copyTerms';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { confirmMoney, type MoneyFact, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { copyReports } from '../copyReports';
import { daysOf, nameOf } from '../headline';
import { type ChangedCoin, changeCoin } from './changeCoin';
import { isStillRunning } from './isStillRunning';
import { startCopy } from './startCopy';
import { TotalReturn } from './TotalReturn';

/** The copy as its sheet shows it, for the question before it starts. */
export interface CopyOffer extends Omit<CopyWish, 'bot' | 'amount'> {
  /** Investment, in the coin that the bot invests. */
  amount: string;
  /** Text that says how often the amount leaves the balance. Absent if it leaves only once. */
  from?: string;
  facts: readonly MoneyFact[];
  note: string;
  /** Change of another coin that pays for the copy. If it brings less than `amount`, no copy starts. */
  deal?: SwapDeal;
  /** Why the user may not want to copy the bot now. */
  warning?: string;
  isReady?: boolean;
}

/**
 * Asks before a copy of any type starts, and starts it. `offer` is what the sheet shows at each draw. `onChanged` is
 * called if a coin was changed but the copy didn't start: the sheet then goes on with the new coin.
 */
export function useConfirmCopy(
  bot: WireCopyBot,
  offer: CopyOffer,
  onChanged?: (given: string, received: string) => void,
) {
  const $st = useStr();
  const api = useTradeAPI();
  const sheet = useAppSheet();
  const isCleared = useMarketChecks();
  const { passLCExam: passedQuiz } = useAccountInfo();
  const live = useHandedOn(offer);
  const { investment_token: coin, precision } = bot;
  const ratio = SafeDecimal.known(bot.shared_ration);
  const available = useCoinBalance(coin)?.available;
  const leveraged = leveragedOrderOf({ bot: { ...bot.params } });
  useLeveragedCheck(leveraged !== undefined);

  const send = async ({ deal, amount, row, priceLimit }: CopyOffer): Promise<boolean> => {
    let state: ChangedCoin['state'] | undefined;
    let sum = amount;
    let isPaid = false;
    let given: string | undefined;
    const pay = async () => {
      if (!(await isStillRunning(bot, $st))) return undefined;
      if (deal) {
        const changed = await changeCoin(deal, api);
        state = changed.state;
        if (changed.state !== 'done') return undefined;
        given = amountText(changed.given, deal.from, { exact: true });
        sum = new SafeDecimal(changed.received).toDP(precision, SafeDecimal.ROUND_DOWN).toString();
        // Nobody guarantees the price, and for this sum the user hasn't agreed to a copy.
        if (new SafeDecimal(sum).lt(amount)) return undefined;
      }
      isPaid = true;
      copyReports.confirm(bot, sum, available);
      return { amount: sum, given };
    };
    try {
      await startCopy({ bot, row, priceLimit }, pay, api, $st);
      copyReports.created(bot);
    } catch (failure) {
      if (isPaid) copyReports.created(bot, failure);
      if (isOutcomeUnknown(failure) || state === 'open') sheet.dismissAll();
      else if (given && state === 'done') onChanged?.(given, sum);
      else return false;
      // `true` closes the question. If it stayed, the next press would change the coin a second time.
      return true;
    }
    sheet.dismissAll();
    return true;
  };

  const question = (now: CopyOffer): Omit<MoneyQuestion, 'send'> => {
    const { deal, amount, from, facts, note, warning, isReady } = now;
    const [get, price, fee] = deal ? swapFacts(deal, $st, deal.estimate?.paidPrice) : [];
    return {
      title: $st('copy_confirm_title', { name: bot.bot_name }),
      leaves: amountText(deal?.amount ?? amount, deal?.from ?? coin, { exact: true }),
      from,
      facts: [
        ...(get && price && fee ? [{ ...get, title: $st('copy_invested_about') }, price, fee] : []),
        { name: 'maker', title: $st('copy_maker'), value: nameOf(bot, $st) },
        {
          name: 'return',
          title: $st('copy_return_total', { coin, days: daysOf(bot, serverNow()) }),
          value: <TotalReturn bot={bot} />,
        },
        ...facts,
        {
          name: 'share',
          title: $st('copy_share'),
          value: ratio?.lte(0)
            ? $st('copy_share_nothing')
            : $st('copy_share_of_profit', { percent: percentText(ratio?.mul(100)) }),
        },
      ],
      notes: [
        deal && $st('copy_change_note', { from: deal.from, to: coin }),
        note,
        $st('copy_confirm_public'),
        $st('copy_confirm_risk'),
      ],
      warnings: [warning, deal?.error],
      action: $st('copy_start'),
      isReady: isReady !== false && (!deal || (deal.estimate !== undefined && !deal.error)),
    };
  };

  return async (): Promise<void> => {
    const { deal } = offer;
    if (leveraged && !(await checkLeveragedOrder({ ...leveraged, passedQuiz, $st }))) return;
    if (deal && !(await isCleared(deal.symbol, deal.isBuy, deal.amount))) return;
    await confirmMoney((now) => ({ ...question(now), send: () => send(now) }), live);
  };
}
