import { useTranslators } from '@/core/i18n/useTranslators';
import { type BotBodyProps, useProfitTexts } from '@/features/bots';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { coinOf } from '../recurringBot';
import { RecurringCardBody } from './RecurringCardBody';

/** The card of a recurring buy. What it bought may earn interest. */
export function EnhancedAipCardBody({ bot, visible }: BotBodyProps<'enhanced_aip'>) {
  const { $st } = useTranslators();
  const profit = useProfitTexts();
  const { enableStaking, stakingApr, investment } = bot.exchangeEnhancedAipOrder;
  const coin = coinOf(bot);
  if (!coin) return null;
  const { base, baseDisplay, stakingProfit } = coin;
  return (
    <RecurringCardBody
      bot={bot}
      visible={visible}
      facts={{
        base,
        baseDisplay,
        spent: investment,
        averagePrice: coin.averagePrice,
        count: String(coin.orderCount),
        bought: coin.rawBaseAmount,
        closePrice: bot.isRunning ? undefined : coin.closePrice,
      }}
      more={
        enableStaking
          ? [
              {
                title: $st('enhanced_aip_order_staking_value'),
                badge: baseDisplay,
                value: profit.amount(stakingProfit, baseDisplay),
                color: profit.colorOf(stakingProfit),
              },
              {
                title: $st('enhanced_aip_order_staking_apr'),
                value: NumberCommonUtils.toPercent(SafeDecimal.mul(stakingApr, 100), false),
              },
            ]
          : []
      }
    />
  );
}
