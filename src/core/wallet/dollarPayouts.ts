import { useMemo } from 'react';
import { useGlobalConfig } from '../config/configFiles';
import { useStr } from '../i18n/useTranslators';

// This file has the limits and fees for withdrawals to banks, as decimal texts from the configuration. Without the
// configuration, the figures in this file count.

/** Reads a limit. A limit of 0 means that there is none. */
const limitOf = (limit: string | undefined): string | undefined => (Number(limit) ? limit : undefined);

/** Limits, fee and texts for withdrawals by wire. */
export function useWithdrawConfig() {
  const wire = useGlobalConfig((config) => config.dw?.w?.wire);
  const $st = useStr();
  return useMemo(
    () => ({
      fee: wire?.fee ?? '9.99',
      feeRules: wire?.feeRules,
      bankName: wire?.bankName,
      min: limitOf(wire?.min) ?? '50',
      limitTip: wire?.limit?.tip ?? $st('withdraw_limit_default_tips'),
      tips: wire?.tips,
    }),
    [wire, $st],
  );
}

/** Limits and texts for withdrawals to a bank account by ACH. Without `max` there is no upper limit. */
export function useACHWithdrawConfig() {
  const ach = useGlobalConfig((config) => config.dw?.w?.ach);
  return useMemo(
    () => ({
      min: limitOf(ach?.limit?.min) ?? '2',
      max: limitOf(ach?.limit?.max),
      feeRules: ach?.feeRules,
      free: ach?.free,
      tips: ach?.tips,
    }),
    [ach],
  );
}
