import { firstValueFrom, map, tap } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { navigationRef, replaceBy } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { openAllBots } from '@/features/bots/routes';
import { openPlacedOrders } from '@/features/buy-sell';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { readFullBalance } from '@/lib/balances/balanceRecords';
import { ManualOrderStatus } from '@/lib/trade/vocabulary';
import { type Leftover, leftoversOf, MAY_STAY } from '../closing';
import type { RejectedClose } from '../routes';

/** Reads the user's balances. Fails if the answer has no total: an unknown total isn't the same as nothing. */
const fetchBalances = () =>
  AssetAPILib.fetchFullBalance().pipe(
    map(readFullBalance),
    tap(({ total }) => {
      if (total.totalInUSD === undefined) throw new Error('The balance has no total');
    }),
  );

/**
 * Checks what keeps the user's account open, and tells how to clear it. Each call asks the exchange again, and fails if
 * one of its requests does.
 */
export function useLeftovers(): () => Promise<RejectedClose[]> {
  const $st = useStr();
  const api = useTradeAPI();
  const rows: Record<Leftover, () => RejectedClose> = {
    bots: () => ({
      title: $st('close_account_asset_close_bots'),
      pressStr: $st('close_account_asset_close_bots_press_text'),
      onPress: openAllBots,
    }),
    orders: () => ({
      title: $st('close_account_asset_close_manual_trade'),
      pressStr: $st('close_account_asset_close_manual_trade_press_text'),
      onPress: openPlacedOrders,
    }),
    coins: () => ({
      title: $st('close_account_asset_swap_small_balance'),
      pressStr: $st('close_account_asset_swap_small_balance_press_text'),
      onPress: () => navigationRef.dispatch(replaceBy(MainRouterName.AssetSwap)),
    }),
    money: () => ({
      title: $st('close_account_asset_withdraw', { value: MAY_STAY }),
      pressStr: $st('close_account_asset_withdraw_press_text'),
      // Dollars, coins and staked coins are withdrawn in different ways. The wallet page leads to each of them.
      onPress: () => navigationRef.dispatch(replaceBy('WalletPage')),
    }),
  };
  return async () => {
    const open = { limit: 1, includeStrategy: false, state: ManualOrderStatus.running };
    const [runningBots, { items: orders }, balances] = await Promise.all([
      firstValueFrom(api.getMarketBotOrdersCountByStatus({ status: 'running' })),
      firstValueFrom(api.queryManualOrders(open)),
      firstValueFrom(fetchBalances()),
    ]);
    return leftoversOf({ runningBots, openOrders: orders.length, balances }).map((leftover) => rows[leftover]());
  };
}
