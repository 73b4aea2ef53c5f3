/*
 * Decides whether money can be taken out of a bot, then shows either the form or a refusal. The
 * market and the profit arrive separately, and a loading view stays until both limits can be
 * computed. The confirmed amount goes to moveInvestment with the direction out.
 */
import { useState } from 'react';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import { type Desk, moveInvestment, ReducePositionSheet } from '@/features/bots';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { coinOf, type Martingale } from '../martingaleBot';
import { useRoundMarket } from './MTGAddPositionSheet';
import { leastChange, mostOut } from './moneyLimits';

function MTGReduceBanSheet({ desk: { $st, sheet } }: { desk: Desk }) {
  return (
    <SheetContentWrap
      title={$st('fsa_order_operation_reduce_position')}
      content={$st('mtg_reduce_position_ban')}
      confirmButton={$st('trade_got_it')}
      onConfirm={sheet.dismissAll}
    />
  );
}

/** Takes money out of a bot that has earned some, and has more than its next round needs. */
export function MTGReducePositionSheet({ bot, desk }: { bot: Martingale; desk: Desk }) {
  const { symbol, price } = useRoundMarket(bot);
  const { totalProfit } = useOrderProfit(bot).profit;
  const coin = coinOf(bot);
  const { totalInvest } = bot.exchangeMTGOrder;
  // Profit is compared with undefined because 0 is a known figure: it must lead to the refusal and
  // not to endless loading.
  const most =
    symbol && price && coin && totalProfit !== undefined
      ? mostOut({ totalInvest, totalProfit }, coin, symbol, price)
      : undefined;
  const least = symbol && price ? leastChange(symbol, price) : undefined;
  // Decided once: a field must not vanish under the finger because the price has moved.
  const [isAllowed, setAllowed] = useState<boolean>();
  // Setting state while drawing makes React draw again at once, and the check for undefined keeps
  // this from repeating. Later prices still move both limits, but not the decision.
  if (isAllowed === undefined && most && totalProfit !== undefined) setAllowed(most.gte(least) && totalProfit > 0);
  if (isAllowed === undefined) return <MarketsPending height={240} />;
  if (!isAllowed) return <MTGReduceBanSheet desk={desk} />;
  return (
    <ReducePositionSheet
      coin={bot.quote}
      places={symbol?.precision ?? 8}
      most={most?.toString()}
      least={least}
      text="mtg_reduce_position_des"
      onReduce={(amount) => moveInvestment(bot, 'out', amount, desk)}
    />
  );
}
