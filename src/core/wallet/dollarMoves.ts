import type { DollarList } from '@/lib/trade/api/dollarHistory';
import { type AllDeposits, liveDeposits, liveDollars } from '@/lib/trade/api/liveOrders';
import type { USDHistoryRecord } from '@/lib/trade/dollarMoves';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';
import { type LiveData, useOwnLive } from '../useLive';

/**
 * The user's deposits or withdrawals of US dollars through one channel, the newest first. The list stays up to date.
 */
export const useChannelData = (type: DollarList | undefined): LiveData<readonly USDHistoryRecord[]> =>
  useOwnLive(
    ['dollars', type],
    type && ((reloads) => liveDollars(ExchangeDataProvider.accountWebSocket, type, reloads)),
  );

/** All deposits of US dollars, from every service that knows of some. */
export const useAllDeposits = (isWanted: boolean): LiveData<AllDeposits> =>
  useOwnLive(
    'all deposits of dollars',
    isWanted ? (reloads) => liveDeposits(ExchangeDataProvider.accountWebSocket, reloads) : undefined,
  );
