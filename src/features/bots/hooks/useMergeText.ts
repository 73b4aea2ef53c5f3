import { useStr } from '@/core/i18n/useTranslators';
import { mergeThatEnded, useTokenMerges } from '@/core/market/tokenMerges';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';

/** What has become of the tokens of a bot that a merge has ended: "10 BTC3L became 1"; nothing for all others. */
export function useMergeText({
  base,
  baseDisplay,
  quote,
  msg,
  timestamp,
  closeTimestamp,
}: BotOrder): string | undefined {
  const $st = useStr();
  const isMerged = msg === OrderClosedReason.leveragedTokenSplit;
  const merges = useTokenMerges({ base, quote, isLeverage: isMerged });
  const merge = isMerged && mergeThatEnded(merges ?? [], { openedAt: timestamp, endedAt: closeTimestamp });
  if (!merge) return undefined;
  return $st('order_leveraged_merge_became', { base: baseDisplay, multiplier: merge.multiplier });
}
