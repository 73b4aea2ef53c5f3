import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useEverySecond } from '@/core/useSecondsLeft';
import { type BotCreateFormProps, confirmBot } from '@/features/bots';
import { transferToAipDuration } from '@/lib/bot-trading/recurringBuy/periods';
import { startTimeAt } from '@/lib/bot-trading/recurringBuy/startTime';
import { MINUTE } from '@/lib/common/durations';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { useHandedOn } from '@/lib/common/streamHooks';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { buysPaidBy } from '../dueBuys';
import { useOtherBuys } from '../useOtherBuys';
import { type RecurringFields, requestOf } from './fields';
import { type HowLong, howLong } from './howLong';

interface Options {
  offersStaking: boolean;
  stakes: boolean;
  /** Balance that pays for the buys; absent until it is known. */
  available?: string;
  /** Current price, needed where there is a price limit. */
  latest?: number;
}

/** Starts the bot of the form, after a question that says once more what it will buy and when. */
export function useCreateRecurringBuy(
  { symbol, createBot }: Pick<BotCreateFormProps, 'symbol' | 'createBot'>,
  fields: RecurringFields,
  { offersStaking, stakes, available, latest }: Options,
): { create: () => void; isBusy: boolean; lasting: HowLong | undefined } {
  const $st = useStr();
  const dates = useDateFormatter();
  const [isBusy, run] = useOneAttempt();
  const { quote } = symbol;
  const { amount, interval, start, hasLimit, limit } = fields;

  const othersAt = useOtherBuys(quote);
  const lastingAt = (time: number): HowLong | undefined => {
    const firstAt = start ? startTimeAt(start.hour, start.minute, time) : time;
    const times = buysPaidBy(available, { cost: amount, interval, nextAt: firstAt, since: time }, othersAt(time));
    return times === undefined ? undefined : howLong({ times, interval, firstAt }, time, dates, $st);
  };
  const lasting = lastingAt(useEverySecond(() => Math.floor(now() / MINUTE)) * MINUTE);
  const following = useHandedOn(lastingAt);

  const ask = async (): Promise<void> => {
    // The start is counted from now, not from when the user chose the time: that can be an hour ago.
    const startTime = start ? startTimeAt(start.hour, start.minute, now()) : 0;
    const time = transferToAipDuration(interval, $st);
    const sum = (text: string) => amountText(text, quote, { exact: true });
    const isTooHigh = hasLimit && latest !== undefined && new SafeDecimal(limit).lt(latest);
    let isLate = false;
    const endTitle = $st('enhance_aip_add_invest_bottom_times');
    const staking = { name: 'staking', title: $st('buy_and_staking'), value: $st(stakes ? 'switch_on' : 'switch_off') };
    // How long the balance lasts; nothing until that is known. The first answer stays: the new bot soon counts among
    // those that spend the balance.
    let lasts: HowLong | undefined;
    await confirmBot((lastsAt) => {
      lasts ??= lastsAt(now());
      return {
        leaves: sum(amount),
        from: $st('recurring_from_balance', { time }),
        facts: [
          { name: 'pair', title: $st('sort_pair'), value: `${symbol.baseDisplay}/${quote}` },
          ...(hasLimit ? [{ name: 'limit', title: $st('copy_enhance_aip_over_price'), value: sum(limit) }] : []),
          ...(offersStaking ? [staking] : []),
          ...(lasts?.endsSoon ? [] : [{ name: 'end', title: endTitle, value: lasts?.text ?? UNKNOWN_FIGURE }]),
        ],
        warnings: [
          lasts?.endsSoon && $st(lasts.times ? 'recurring_ends_soon' : 'recurring_spent_before', { buys: lasts.text }),
        ],
        notes: [
          startTime
            ? $st('bot_enhanced_aip_tips_trigger', { date: dates.year_minute(startTime), time })
            : isTooHigh
              ? $st('recurring_confirm_above_limit', { time })
              : $st('bot_enhanced_aip_tips', { amount: sum(amount), time }),
          $st('recurring_confirm_risk'),
        ],
        type: ExchangeOrderType.enhanced_aip,
        create: async () => {
          isLate = startTime !== 0 && startTime <= now();
          if (isLate) throw new Error('The time of the first buy is over');
          return createBot(requestOf(fields, symbol, { stakes, startTime }), ExchangeOrderType.enhanced_aip);
        },
      };
    }, following);
    // The question was open for so long that the start time has passed. It comes again with the new time.
    if (isLate) await ask();
  };

  const create = () => {
    if (!new SafeDecimal(amount).gt(0)) toast($st('trade_error_input_invest'));
    else if (hasLimit && !new SafeDecimal(limit).gt(0)) toast($st('recurring_limit_missing'));
    else run(ask);
  };
  return { create, isBusy, lasting };
}
