import { useMemo } from 'react';
import { useLatest } from '@/lib/common/streamHooks';
import { fetchConfigFile } from '../config/remoteConfig';

/** Parts of a fund are named after its currency: "USDT_A". */
export const isFundBalance = (currency: string): boolean => currency.includes('_');

/** There is no service that tells more of a fund: its figures stay unknown. */
export const useFundBalanceDetail = (): [isLoading: boolean, detail: undefined] => [true, undefined];

const MANUAL = '/vellora_manual.json';
const NOTHING_YET = {};

/** The manual of the product for coins that are held. */
export function useVelloraManualFile(): Readonly<Record<string, unknown>> {
  const file = useMemo(() => fetchConfigFile<Record<string, unknown>>(MANUAL), []);
  return useLatest(file, MANUAL) ?? NOTHING_YET;
}
