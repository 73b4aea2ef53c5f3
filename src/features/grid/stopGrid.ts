import { type Desk, gridOrderCancel, showCancelAlertDialog } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { stopTrialFundGrid } from './operations/stopTrialFundGrid';
import { borrows, gridFacts, type PairGrid } from './pairGrid';

export function stopGrid(bot: PairGrid, desk: Desk): void {
  // The first grids give back the coins that they have.
  if (bot.orderType === ExchangeOrderType.grid) {
    showCancelAlertDialog(bot, desk);
    return;
  }
  if (bot.orderType === ExchangeOrderType.gridV3 && bot.exchangeGridV3Order.isTrialFund) {
    stopTrialFundGrid(bot, desk);
    return;
  }
  const { baseAmount, quoteAmount, earnCoin } = gridFacts(bot);
  gridOrderCancel(bot, { baseAmount, quoteAmount, earnCoin: earnCoin || bot.quote }, desk, {
    needsMarket: borrows(bot),
  });
}
