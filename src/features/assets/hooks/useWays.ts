/*
 * Builds the functions that a press on an asset runs: they open the coin's sheet, the orders or
 * withdrawals that hold it, or the bot's page. `useWays` bundles them in an object that stays the
 * same while its parts do, so memoized rows that receive it aren't redrawn needlessly.
 */
import { useMemo } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { useOpenOrders } from '@/core/orders/liveOrderHooks';
import { existingBotsOf } from '@/features/bots';
import { openPlacedOrders } from '@/features/buy-sell';
import { openWithdrawals } from '@/features/transfers';
import { useCoinSheet } from '@/features/wallet';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { toast } from '@/ui/overlays/toast';
import type { Ways } from '../places';

/** An order holds the coin that it gives away. */
const holds = (coin: string) => (order: SpotOrder) =>
  (order.exchangeCustomOrder.side === 'buy' ? order.quote : order.base) === coin;

/** Opens what holds a coin outside bots: the open orders or, if no order holds it, the withdrawals. */
function useOpenUse(): (coin: string) => void {
  const { data: orders } = useOpenOrders();
  return useMemo(
    () => (coin) => {
      // Withdrawals open only once the orders are known and none holds the coin. While they load,
      // the orders page opens. An open buy of BTC with USDT counts for USDT, not for BTC.
      if (orders && !orders.some(holds(coin))) openWithdrawals();
      else openPlacedOrders();
    },
    [orders],
  );
}

export function useOpenBot(): (bot: { id: string; type: string }) => void {
  const $st = useStr();
  return useMemo(
    () =>
      ({ id, type }) => {
        // The cast below relies on this check.
        if (existingBotsOf(type)) navigate('BotDetail', { orderId: id, orderType: type as ExchangeOrderType });
        else toast($st('bot_without_page'));
      },
    [$st],
  );
}

export function useWays(): Ways {
  const openCoin = useCoinSheet();
  const inUse = useOpenUse();
  const bot = useOpenBot();
  return useMemo(
    () => ({ coin: (coin) => openCoin({ base: coin, baseDisplay: parseBaseDisplay(coin), fullName: '' }), inUse, bot }),
    [openCoin, inUse, bot],
  );
}
