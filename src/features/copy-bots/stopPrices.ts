import type { Translate } from '@/core/i18n/translate';
import { distantPrice } from '@/features/bots';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import type { MoneyFact } from '@/ui/sheets/confirmMoney';

/**
 * Take-profit and stop-loss prices at which a bot and its copies stop; empty if it has none. With the current price,
 * the texts also say how far away they are.
 */
export function stopPrices({ params }: WireCopyBot, $st: Translate, currentPrice?: DecimalInput) {
  const stops = [
    { name: 'takeProfit', title: $st('copy_take_profit'), price: params?.profit_stop },
    { name: 'stopLoss', title: $st('copy_stop_loss'), price: params?.loss_stop },
  ];
  return stops
    .filter(({ price }) => new SafeDecimal(price).gt(0))
    .map(({ price, ...stop }) => ({
      ...stop,
      value: distantPrice(price, params?.quote ?? '', currentPrice, $st),
    })) satisfies MoneyFact[];
}
