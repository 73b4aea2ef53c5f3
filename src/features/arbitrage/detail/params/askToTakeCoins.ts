import { firstValueFrom, switchMap } from 'rxjs';
import { type Desk, profitTransfer, releaseProfits } from '@/features/bots';
import { amountText } from '@/lib/common/figures';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import type { CoinArbitrage } from '../../arbitrageBot';
import { whenCoinsMove } from '../../life/endWork';
import { withdrawableFee } from './coinProfit';

/** Asks, then takes out the coins that a bot has earned. */
export function askToTakeCoins(order: CoinArbitrage, desk: Desk): void {
  const { $st } = desk;
  const { id: orderId, orderType, base, baseDisplay } = order;
  const fee = withdrawableFee(order.exchangeCMFSAOrder);
  void confirmMoney({
    title: $st('grid_pro_profit_extract'),
    leaves: amountText(fee, baseDisplay, { exact: true }),
    from: $st('grid_profit_extract_1'),
    notes: [$st('cm_fsa_profit_release_bottom_text')],
    action: $st('grid_profit_extract_confirm'),
    send: () =>
      firstValueFrom(
        whenCoinsMove(order, desk).pipe(
          switchMap(() => releaseProfits([profitTransfer({ orderId, orderType }, fee, base)], desk, { order })),
        ),
        // No value means that the coins can't move. The user has been told why, so the question closes.
        { defaultValue: true },
      ),
  });
}
