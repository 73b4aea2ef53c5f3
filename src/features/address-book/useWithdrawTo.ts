/*
 * Checks a saved address against the whitelist setting of the account, then closes the sheet and
 * passes the way to the withdrawal form through the questionnaire gate.
 */
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Destination } from '@/core/wallet/savedAddresses';
import { useQuestionnaireGate } from '@/features/identity';
import { toast } from '@/ui/overlays/toast';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';

/** Closes the sheet of an address and opens the form that withdraws to this address. */
export function useWithdrawTo(): (to: Destination, isWhitelisted: boolean) => void {
  const sheet = useAppSheet();
  const $st = useStr();
  const { whitelistStatus } = useAccountInfo();
  const whenAllowed = useQuestionnaireGate();
  return (to, isWhitelisted) => {
    // This comes before the sheet is dismissed, so a refused address stays on screen under the
    // toast.
    if (whitelistStatus === 'on' && !isWhitelisted) {
      toast($st('disable_withdraw_not_whitelist_address'));
      return;
    }
    sheet.dismissAll();
    // Navigation is handed over as a callback, so the gate decides when it runs.
    whenAllowed(() => navigate(MainRouterName.withdraw, { assetAddress: to }));
  };
}
