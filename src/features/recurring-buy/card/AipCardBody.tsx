import { useStr } from '@/core/i18n/useTranslators';
import type { BotBodyProps } from '@/features/bots';
import { DCATradingUtils } from '@/lib/bot-trading/recurringBuy/periods';
import { amountText } from '@/lib/common/figures';
import { averagePriceOf } from '../recurringBot';
import { frequencyOf } from '../recurringFacts';
import { RecurringCardBody } from './RecurringCardBody';

/** Body of the card of a recurring buy of the older kind. */
export function AipCardBody({ bot, visible }: BotBodyProps<'aip'>) {
  const $st = useStr();
  const { base, baseDisplay, quote, exchangeAIPOrder: record } = bot;
  const { investment, traded, interval, perVolume } = record;
  // The short name of the period: a whole sentence doesn't fit on the card.
  const period = DCATradingUtils.getPeriodData($st).find(({ value }) => value === interval);
  return (
    <RecurringCardBody
      bot={bot}
      visible={visible}
      facts={{
        base,
        baseDisplay,
        spent: investment,
        averagePrice: averagePriceOf(bot),
        count: String(record.traded_count),
        bought: traded,
      }}
      more={[
        { title: $st('aipcard_unit_investment'), badge: quote, value: amountText(perVolume, quote, { unit: false }) },
        { title: $st('aipcard_frequency'), value: period?.label ?? frequencyOf(bot, $st) },
      ]}
    />
  );
}
