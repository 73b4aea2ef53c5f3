import { mergeThatEnded, type TokenMerge, useTokenMerges } from '@/core/market/tokenMerges';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';

/**
 * The merge of tokens that has ended a bot; nothing for all other bots, and until the merges are known. The bot's
 * figures mix tokens from before and after the merge.
 */
export function useEndingMerge({ base, quote, msg, timestamp, closeTimestamp }: BotOrder): TokenMerge | undefined {
  const isMerged = msg === OrderClosedReason.leveragedTokenSplit;
  const merges = useTokenMerges({ base, quote, isLeverage: isMerged });
  return isMerged ? mergeThatEnded(merges ?? [], { openedAt: timestamp, endedAt: closeTimestamp }) : undefined;
}
