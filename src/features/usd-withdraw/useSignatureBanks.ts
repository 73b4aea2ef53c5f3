import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { requestSignatureBanks, type SignatureTransferType } from '@/lib/trade/dollarBanks';

/**
 * Bank accounts to which the user has withdrawn by ACH or by wire, whichever `type` says. The exchange adds new ones by
 * itself.
 */
export const useSignatureBanks = (type: SignatureTransferType) =>
  useOwnLive(['banks', type], (reloads) =>
    followByReading({ name: 'banks', read: () => requestSignatureBanks(type), gaps: outcomeLost, reloads }),
  );
