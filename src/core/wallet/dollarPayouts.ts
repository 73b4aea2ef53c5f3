import { useMemo } from 'react';
import { useGlobalConfig } from '../config/configFiles';
import { useStr } from '../i18n/useTranslators';

// What the configuration says of withdrawals to banks: decimal texts. Without the file the figures here hold.

/** Nobody has to set a limit of 0. */
const limitOf = (limit: string | undefined): string | undefined => (Number(limit) ? limit : undefined);

/** Withdrawals by wire. */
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

/** Withdrawals to a bank account by ACH. Without a `max` there is no upper limit. */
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
