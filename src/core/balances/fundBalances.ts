import { useMemo } from 'react';
import { useLatest } from '@/lib/common/streamHooks';
import { fetchConfigFile } from '../config/remoteConfig';

/** Whether a balance is a share in a fund. Those are named after the fund's currency: "USDT_A". */
export const isFundBalance = (currency: string): boolean => currency.includes('_');

/** Details of a fund, which always stay unknown: no service sends them. */
export const useFundBalanceDetail = (): [isLoading: boolean, detail: undefined] => [true, undefined];

const MANUAL = '/vellora_manual.json';
const NOTHING_YET = {};

/** The manual for the product that holds coins, from the configuration. */
export function useVelloraManualFile(): Readonly<Record<string, unknown>> {
  const file = useMemo(() => fetchConfigFile<Record<string, unknown>>(MANUAL), []);
  return useLatest(file, MANUAL) ?? NOTHING_YET;
}
