import { useOrderProfit } from '@/core/orders/useOrderProfit';
import { AddPositionSheet, type Desk, moveInvestment, ReducePositionSheet } from '@/features/bots';
import { takeOutLimits } from '@/lib/bot-trading/rebalance/runningBot';
import type { Rebalance } from '../rebalanceBot';

const PLACES = 8;

interface Props {
  bot: Rebalance;
  desk: Desk;
}

/** Sheet that adds money to a portfolio: the bot buys more of every coin. */
export const SRAddPositionSheet = ({ bot, desk }: Props) => (
  <AddPositionSheet
    coin={bot.quote}
    places={PLACES}
    text="sr_add_position_des"
    onAdd={(amount) => moveInvestment(bot, 'in', amount, desk)}
  />
);

/** Sheet that takes money out of a portfolio: the bot sells some of every coin. */
export function SRReducePositionSheet({ bot, desk }: Props) {
  const { least, most } = takeOutLimits(bot, useOrderProfit(bot).profit);
  return (
    <ReducePositionSheet
      coin={bot.quote}
      places={PLACES}
      least={least}
      most={most}
      text="sr_reduce_position_des"
      onReduce={(amount) => moveInvestment(bot, 'out', amount, desk)}
    />
  );
}
