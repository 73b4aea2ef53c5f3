import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { type Desk, type Operation, openMoreSheet } from '@/features/bots';
import type { AnyRecurringBuy } from '../recurringBot';
import { pauseOperation } from './pauseRecurringBuy';

interface WaysOut {
  depositDollars: () => void;
  /** The balance still pays the next buy, but not many more. */
  isOnlyLow: boolean;
}

/** Sheet for a balance that is too low for a bot's buys. The user can pause the bot, or get more of the quote coin. */
export function openWaysOut(bot: AnyRecurringBuy, desk: Desk, { depositDollars, isOnlyLow }: WaysOut): void {
  const { $st, sheet } = desk;
  const { quote } = bot;
  const afterwards = (open: () => void) => () => {
    sheet.dismissAll();
    open();
  };
  const receive = afterwards(() => navigate(MainRouterName.Deposit, { currentCoin: quote }));
  const ways: Operation[] = [pauseOperation(bot, desk)];
  ways.push({
    type: 'swap',
    name: 'recurring_swap',
    icon: 'swap',
    run: afterwards(() => navigate('TradingBNESwapList', { quote })),
  });
  if (quote === 'USDT') ways.push({ type: 'receive', name: 'recurring_receive', icon: 'qrCode', run: receive });
  if (quote === 'USD') {
    ways.push({
      type: 'deposit',
      name: 'recurring_deposit_usd',
      icon: 'download',
      run: afterwards(depositDollars),
    });
  }
  openMoreSheet(ways, desk, {
    title: $st(isOnlyLow ? 'recurring_low_balance_title' : 'enhanced_aip_order_balance_not_enough_title'),
    text: $st('recurring_short_balance_text', { quote }),
  });
}
