import { liveCoinMoves } from '@/lib/trade/api/liveOrders';
import type { DWRecord } from '@/lib/trade/walletRecords';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';
import { useTradeAPI } from '../market/providerHooks';
import { type LiveData, useOwnLive } from '../useLive';

/** The user's deposits or withdrawals of coins, the newest first. The list follows each of their steps by itself. */
export function useCoinMoves(type: DWRecord['type']): LiveData<readonly DWRecord[]> {
  const api = useTradeAPI();
  return useOwnLive(['coin moves', type], (reloads) =>
    liveCoinMoves(ExchangeDataProvider.accountWebSocket, api, type, reloads),
  );
}
