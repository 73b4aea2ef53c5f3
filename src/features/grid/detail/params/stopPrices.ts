import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireTriggerItem } from '@/lib/trade/wireBotAnswers';

/** The prices at which a running grid ends by itself, by the names that the service gives them. */
export type StopKind = 'stop-profit' | 'stop-loss';

/**
 * The price that a bot has after a change. The answer lists all prices of the bot; if this one is missing, the sent
 * price holds.
 */
export function savedPrice(
  items: readonly WireTriggerItem[] | null,
  kind: StopKind,
  sent: string | null,
): number | undefined {
  const saved = Array.isArray(items) ? items.find(({ type }) => type === kind)?.price : undefined;
  return new SafeDecimal(saved ?? sent).toNumber() || undefined;
}
