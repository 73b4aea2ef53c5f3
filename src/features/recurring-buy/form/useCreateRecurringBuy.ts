import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, sendNewBot, useBotInvestAmountConfirmSheet } from '@/features/bots';
import { transferToAipDuration } from '@/lib/bot-trading/recurringBuy/periods';
import { startTimeAt } from '@/lib/bot-trading/recurringBuy/startTime';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { toast } from '@/ui/overlays/toast';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { type RecurringFields, requestOf } from './fields';

/** Shows once more what will be bought and when, and starts the bot. */
export function useCreateRecurringBuy(
  { symbol, createBot }: Pick<BotCreateFormProps, 'symbol' | 'createBot'>,
  fields: RecurringFields,
  { offersStaking, stakes }: { offersStaking: boolean; stakes: boolean },
): { create: () => void; isBusy: boolean } {
  const $st = useStr();
  const dates = useDateFormatter();
  const sheet = useAppSheet();
  const confirm = useBotInvestAmountConfirmSheet();
  const [isBusy, run] = useOneAttempt();
  const { quote } = symbol;
  const { amount, interval, start, hasLimit, limit } = fields;

  const ask = () => {
    // Of now, not of when the time was chosen: that can be an hour ago.
    const startTime = start ? startTimeAt(start.hour, start.minute, now()) : 0;
    const duration = transferToAipDuration(interval, $st);
    const sum = (text: string) => amountText(text, quote, { exact: true });
    const items = [
      { title: $st('copy_bot_enhanced_aip_investment_item_title', { duration }), value: sum(amount) },
      ...(hasLimit ? [{ title: $st('copy_enhance_aip_over_price'), value: sum(limit) }] : []),
      ...(offersStaking ? [{ title: $st('buy_and_staking'), value: $st(stakes ? 'switch_on' : 'switch_off') }] : []),
    ];
    const tips = startTime
      ? $st('bot_enhanced_aip_tips_trigger', { date: dates.year_minute(startTime), time: duration })
      : $st('bot_enhanced_aip_tips', { amount: sum(amount), time: duration });
    const send = () => {
      // The sheet was open for so long that its time is over: people must see the new one.
      if (startTime && startTime <= now()) {
        ask();
        return;
      }
      sheet.dismissAll();
      run(async () => {
        const request = requestOf(fields, symbol, { stakes, startTime });
        await sendNewBot(() => createBot(request, ExchangeOrderType.enhanced_aip));
      });
    };
    confirm(send, items, tips);
  };

  const create = () => {
    if (!new SafeDecimal(amount).gt(0)) toast($st('trade_error_input_invest'));
    else if (hasLimit && !new SafeDecimal(limit).gt(0)) toast($st('recurring_limit_missing'));
    else ask();
  };
  return { create, isBusy };
}
