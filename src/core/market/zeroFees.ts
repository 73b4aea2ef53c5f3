import { useMemo } from 'react';
import { useGlobalConfig } from '../config/configFiles';

/** Markets that are traded without a fee, with their names as users read them: "BTC/USDT". */
export function useZeroFeeSymbols(): ReadonlySet<string> {
  const extra = useGlobalConfig().fees?.spot?.extra;
  return useMemo(
    () => new Set(extra?.filter(({ fee }) => fee === '0%').flatMap(({ symbols }) => symbols ?? [])),
    [extra],
  );
}
