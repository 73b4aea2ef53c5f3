/*
 * Shows a bot's settings through the view for its order type: rows of titles and values first,
 * then the view's own plan, either of which a view may lack.
 */
import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { BotViewLoading, ParameterRow, useBotView } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';

/** Settings of a bot: all that other users will see of it. */
export function BotFacts({ bot }: { bot: BotOrder }) {
  const $st = useStr();
  const view = useBotView(bot.orderType);
  if (!view) return <BotViewLoading style={{ height: 120 }} />;
  // Titles serve as keys, so they must differ within one bot.
  return (
    <View>
      {view.facts?.(bot, $st).map(([title, value]) => (
        <ParameterRow key={title} title={title} value={value} />
      ))}
      {view.Plan && <view.Plan bot={bot} />}
    </View>
  );
}
