import type { GlobalConfig } from '@/core/config/configFiles';
import { fromTo } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';

type BlockTimes = NonNullable<NonNullable<NonNullable<GlobalConfig['dw']>['d']>['crypto']>['blockTimeRanges'];

/** Key for every chain, or every coin, that isn't named. */
const ANY = '_';

/**
 * Minutes that a deposit takes, such as "10 - 30"; undefined if the configuration doesn't tell how long a block takes.
 */
export function depositMinutes(
  { coinName, protocol, tradeConfirmation = 0 }: DWCoinInfo,
  times: BlockTimes = {},
): string | undefined {
  const chain = times[protocol];
  const [least, most] = (chain ? (chain[coinName] ?? chain[ANY]) : times[ANY]?.[ANY]) ?? [];
  if (least === undefined || most === undefined || tradeConfirmation === 0) return undefined;
  const minutes = (seconds: number) => new SafeDecimal(seconds).mul(tradeConfirmation).div(60);
  const from = minutes(least).floor();
  const to = minutes(most).ceil();
  return from.gt(0) && from.lt(to) ? fromTo(from.toString(), to.toString()) : String(to);
}
