import { useEffect, useRef } from 'react';
import { useBindAccountData } from '@/core/account/secondFactorPrompt';
import { useAccountInfo } from '@/core/account/useAccount';
import { useBalanceTotalUSD } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { showFactorAuthWarning } from '@/features/trading';

/** Warns users who have money but only one factor for signing in, once while the page is open. */
export function useFactorWarning(): void {
  const $st = useStr();
  const account = useAccountInfo();
  const [bindData] = useBindAccountData(account, $st, useBalanceTotalUSD(account.apiKey));
  const wasShown = useRef(false);
  useEffect(() => {
    if (!bindData || wasShown.current) return;
    wasShown.current = true;
    showFactorAuthWarning(bindData).subscribe();
  }, [bindData]);
}
