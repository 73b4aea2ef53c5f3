/*
 * Turns a recurring buy's order and its coin into the figures that RecurringCardBody lays out. The
 * closing price is passed on just for a bot that has ended, and that body takes its presence as
 * the sign to stop reading live prices. If staking is enabled, the interest and its yearly rate
 * follow as additional figures; otherwise the list is empty, and the body then puts the next buy
 * in the free space.
 */
import { useStr } from '@/core/i18n/useTranslators';
import type { BotBodyProps } from '@/features/bots';
import { amountText, GAIN, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { buyCountOf, coinOf } from '../recurringBot';
import { RecurringCardBody } from './RecurringCardBody';

/** Body of the card of a recurring buy, whose coins may earn staking rewards. */
export function EnhancedAipCardBody({ bot, visible }: BotBodyProps<'enhanced_aip'>) {
  const $st = useStr();
  const colorOf = useGainColor();
  // The rate is a fraction and is multiplied by 100 for display: 0.05 becomes 5 percent.
  const { enableStaking, stakingApr, investment } = bot.exchangeEnhancedAipOrder;
  const coin = coinOf(bot);
  // Without a coin there is no base to price or count, so the body stays empty.
  if (!coin) return null;
  const { base, baseDisplay, stakingProfit } = coin;
  // The same text is shown and handed to colorOf, so the figure and its colour agree.
  const interest = amountText(stakingProfit, baseDisplay, GAIN);
  return (
    <RecurringCardBody
      bot={bot}
      visible={visible}
      facts={{
        base,
        baseDisplay,
        spent: investment,
        averagePrice: coin.averagePrice,
        count: String(buyCountOf(bot)),
        bought: coin.rawBaseAmount,
        closePrice: bot.isRunning ? undefined : coin.closePrice,
      }}
      more={
        enableStaking
          ? [
              {
                title: $st('enhanced_aip_order_staking_value'),
                badge: baseDisplay,
                value: interest,
                color: colorOf(interest),
              },
              {
                title: $st('enhanced_aip_order_staking_apr'),
                value: percentText(SafeDecimal.mul(stakingApr, 100)),
              },
            ]
          : []
      }
    />
  );
}
