import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { type Desk, type Operation, openMoreSheet } from '@/features/bots';
import type { AnyRecurringBuy } from '../recurringBot';
import { askToPauseOrResume } from './pauseRecurringBuy';

/** For a bot whose owner has too little for its next buy: let it rest, or bring more of the quote coin in. */
export function openWaysOut(bot: AnyRecurringBuy, desk: Desk, depositDollars: () => void): void {
  const { $st, sheet } = desk;
  const { quote } = bot;
  const way = (operation: Operation): Operation => ({
    ...operation,
    run() {
      sheet.dismissAll();
      operation.run();
    },
  });
  const pause = way({
    type: 'suspend',
    name: 'enhancedAip_pause',
    icon: 'pause',
    run: () => askToPauseOrResume(bot, desk),
  });
  const receive = way({
    type: 'receive',
    name: 'recurring_receive',
    icon: 'qrCode',
    run: () => navigate(MainRouterName.Deposit, { currentCoin: quote }),
  });
  const deposit = way({ type: 'deposit', name: 'recurring_deposit_usd', icon: 'download', run: depositDollars });
  const bringIn: Partial<Record<string, Operation>> = { USDT: receive, USD: deposit };
  openMoreSheet([pause, ...[bringIn[quote] ?? []].flat()], desk, {
    title: $st('enhanced_aip_order_balance_not_enough_title'),
    text: $st('recurring_short_balance_text', { quote }),
  });
}
