import type { DollarList } from '@/lib/trade/api/dollarHistory';
import { type AllDeposits, liveDeposits, liveDollars } from '@/lib/trade/api/liveOrders';
import type { USDHistoryRecord } from '@/lib/trade/dollarMoves';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';
import { type LiveData, useOwnLive } from '../useLive';

/** The user's dollars that came in or went out in one channel, as they stand now, newest first. */
export const useChannelData = (type: DollarList | undefined): LiveData<readonly USDHistoryRecord[]> =>
  useOwnLive(
    ['dollars', type],
    type && ((reloads) => liveDollars(ExchangeDataProvider.accountWebSocket, type, reloads)),
  );

/** All dollars that came in, from whichever services tell of them. */
export const useAllDeposits = (isWanted: boolean): LiveData<AllDeposits> =>
  useOwnLive(
    'all deposits of dollars',
    isWanted ? (reloads) => liveDeposits(ExchangeDataProvider.accountWebSocket, reloads) : undefined,
  );
