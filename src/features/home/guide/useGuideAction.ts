/*
 * Turns the `action` of a guide button into a deposit sheet, the identity check or a general app
 * action, then reports the press.
 */
import { commonAppActionFunc } from '@/core/navigation/pageActions';
import { MainTabRouterName } from '@/core/navigation/routes';
import { report } from '@/core/reports/analytics';
import { useKYCDirect } from '@/features/identity';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import type { GuideButton } from './guides';

/** Runs what a button on a guide card does. */
export function useGuideAction(): (button: GuideButton) => void {
  const { showDepositWithdrawSheet } = useDepositWithdrawSheet('home');
  const verify = useKYCDirect('home');
  return ({ action }) => {
    // A sheet with another `page_name` opens nothing, yet the press is still reported.
    if (action?.type === 'sheet') {
      if (action.page_name === 'deposit') showDepositWithdrawSheet();
    } else if (action?.page_name === 'kyc') verify();
    else if (action) commonAppActionFunc(action, MainTabRouterName.ZORVIK);
    // An action without a name is reported as an empty string, a button without an action as
    // 'no_action'.
    report('home_header_guide_click', { value: action ? (action.name ?? '') : 'no_action' });
  };
}
