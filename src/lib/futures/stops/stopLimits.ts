import { useMemo } from 'react';
import { useLatest } from '@/lib/common/streamHooks';
import { FuturesApi } from '../api/futuresApi';

type Limits = Record<string, number | undefined>;

const limitOf = (limits: Limits | undefined, symbol: string): number | undefined => limits?.[symbol] ?? limits?.DEFAULT;

/** Smallest distance between a stop-loss and the liquidation price of a contract; none until it is known. */
export function useFuturesTPSLConfig(symbol: string) {
  const file = useLatest(
    useMemo(() => FuturesApi.queryFuturesTPSLConfig(), []),
    'limits of stops',
  );
  return useMemo(
    () =>
      file && {
        offsetLimit: limitOf(file.sl_liqui_offset_limit, symbol),
        warningOffsetLimit: limitOf(file.sl_liqui_warning_offset_limit, symbol),
      },
    [file, symbol],
  );
}
