import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { requestSignatureBanks, type SignatureTransferType } from '@/lib/trade/dollarBanks';

/** The accounts to which the user has withdrawn in this way: the exchange keeps new ones by itself. */
export const useSignatureBanks = (type: SignatureTransferType) =>
  useOwnLive(['banks', type], (reloads) =>
    followByReading({ name: 'banks', read: () => requestSignatureBanks(type), gaps: outcomeLost, reloads }),
  );
