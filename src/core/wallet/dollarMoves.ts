import { liveDollars } from '@/lib/trade/api/liveOrders';
import type { EChannelType, USDHistoryRecord } from '@/lib/trade/dollarMoves';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';
import { type LiveData, useOwnLive } from '../useLive';

/** The user's dollars that came in or went out, in one channel or all, as they stand now, newest first. */
export const useChannelData = (type: EChannelType | undefined): LiveData<readonly USDHistoryRecord[]> =>
  useOwnLive(
    ['dollars', type],
    type && ((reloads) => liveDollars(ExchangeDataProvider.accountWebSocket, type, reloads)),
  );
