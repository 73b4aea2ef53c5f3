import type { MartingaleCoin } from '@/lib/bot-trading/martingale/round';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { StartSignal } from '@/lib/trade/wireMartingale';

export const delayName = (seconds: unknown, $st: TextLookup): string =>
  `${$st('martingale_signal_time_lapse')} (${seconds} ${$st('seconds_short')})`;

/**
 * Name of the signal that a bot waits for before each round. An indicator that the service hasn't described goes by its
 * type: "RSI-7".
 */
export function signalName(
  { signal_type: type, signal_param }: Pick<MartingaleCoin, 'signal_type' | 'signal_param'>,
  $st: TextLookup,
  title?: string,
): string {
  if (!type || type === StartSignal.atOnce) return $st('martingale_signal_immediately');
  if (type === StartSignal.afterAWhile) return delayName(signal_param?.time ?? 0, $st);
  return title || type.replaceAll('_', '-').toUpperCase();
}
