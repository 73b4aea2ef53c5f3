import { filter, type Observable, tap } from 'rxjs';
import { whenTradeEnabledIsKnown } from '@/core/account/kycGates';
import { isUnderReview } from '@/core/account/kycStatus';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { AppState } from '@/core/store/AppState';
import { wasRefused } from '@/features/identity';
import { NormalAlert } from '@/ui/alerts/NormalAlert';

function openCheck(): void {
  ReportUtils.reportKYCEnterFrom('trade');
  navigate(MainRouterName.KycResultPage, { autoStart: true });
}

/**
 * Leads to the identity check. Users who have handed in everything are told to wait; those who were refused read why.
 */
function askToVerify(): void {
  const data = AppState.getState().accountInfo.kycData;
  if (data && wasRefused(data)) {
    openCheck();
    return;
  }
  const isReviewing = isUnderReview(data);
  NormalAlert({
    title: $st('waring'),
    content: $st(isReviewing ? 'KYC_level_reviewing' : 'KYC_level_not_enough'),
    leftText: $st('button_not_now'),
    rightText: $st(isReviewing ? 'dw_attention_next' : 'account_kyc_go_certify'),
  })
    .pipe(filter((answer) => answer === 'right'))
    .subscribe(openCheck);
}

/** Whether the account may trade. A user who must verify themselves first is told so. */
export const CreateOrderPrepare = (): Observable<boolean> =>
  whenTradeEnabledIsKnown().pipe(
    tap((isEnabled) => {
      if (!isEnabled) askToVerify();
    }),
  );
