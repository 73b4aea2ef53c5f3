/*
 * Stacks the hints, the invested sum with the profit, and the detailed figures of one bot. The bot
 * and its visibility are passed down, so the parts follow the same order and rest together when
 * the card is out of sight.
 */
import { View } from 'react-native';
import { type BotBodyProps, InvestedAndProfit, useBotFigures } from '@/features/bots';
import { EnhancedAipInfo } from '../interest/EnhancedAipInfo';
import { CardHints } from './CardHints';

/** Card of the user's copy, on the page of the recurring buy that it copies. */
export function EnhancedAipMineOrderCard({ bot, visible }: BotBodyProps<'enhanced_aip'>) {
  const { isRunning, quote, exchangeEnhancedAipOrder } = bot;
  // The flag is false for an ended bot too, whose figures need no live updates.
  const figures = useBotFigures(bot, visible && isRunning);
  return (
    <View>
      <CardHints bot={bot} visible={visible} />
      <InvestedAndProfit
        figures={figures}
        coin={quote}
        investment={exchangeEnhancedAipOrder.investment}
        isRunning={isRunning}
      />
      <EnhancedAipInfo bot={bot} visible={visible} />
    </View>
  );
}
