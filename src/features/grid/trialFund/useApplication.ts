/*
 * Carries an application for the trial fund from the press of the button to the page, alert or
 * toast that tells its outcome. The status loaded with the page and the decision after applying
 * both end in the same verdict function. Before anything is sent, `apply` checks in this order
 * that no application is undecided, that the user is signed in, that `isV2` holds and that the
 * identity is verified.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { filter } from 'rxjs';
import { gotoSignInOrSignUp } from '@/core/account/gotoSignIn';
import { useAccountInfo, useKycLevel, useUserVersion } from '@/core/account/useAccount';
import { TrialFundStatus, useTrialFundStatus } from '@/core/balances/trialFund';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate, replaceBy } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { useKYCDirect } from '@/features/identity';
import { ErrorGenerate } from '@/lib/common/failure';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { applyForFund } from './applyForFund';

const VERIFIED = 2;

/** Tells the user how their application for the trial fund stands, and opens the next page if the fund was paid. */
function useVerdict() {
  const $st = useStr();
  const navigation = useNavigation();
  // Memoized because the effect in `useApplication` depends on it: a new function at each render
  // would report the visit and repeat the alert or toast every time.
  return useCallback(
    (status: TrialFundStatus) => {
      if (status === TrialFundStatus.PAID) {
        navigation.dispatch(replaceBy(MainRouterName.TrialFundSuccess));
      } else if (status === TrialFundStatus.APPLYING) toast($st('trial_fund_error_toast'));
      else if (status === TrialFundStatus.REJECTED) {
        SingleAlert({
          title: $st('trial_fund_reject_title'),
          content: $st('trial_fund_reject_desc'),
          enterText: $st('button_ok'),
        }).subscribe(() => navigate(MainRouterName.main));
      }
    },
    [$st, navigation],
  );
}

/** Application of a user for the trial fund: its state, and a function that applies. */
export function useApplication() {
  const $st = useStr();
  const account = useAccountInfo();
  const { isV2 } = useUserVersion();
  const kycLevel = useKycLevel();
  const verify = useKYCDirect('trial_fund');
  const tell = useVerdict();
  const [isBusy, run] = useOneAttempt();
  const { isLoading, status } = useTrialFundStatus();
  const [isApplying, setApplying] = useState(false);
  useEffect(() => {
    // Without a status, as before it is loaded, there is nothing to report or to tell.
    if (!status) return;
    void ReportManager.report(AppReportEventName.trial_fund_enter, { status });
    // An application that is still undecided from an earlier visit locks the button from the
    // start.
    setApplying(status === TrialFundStatus.APPLYING);
    tell(status);
  }, [status, tell]);

  const apply = () => {
    if (isApplying) return;
    if (!account.userId || !account.apiKey) {
      gotoSignInOrSignUp(undefined, { params: { backRouterName: MainRouterName.TrialFund } });
    } else if (!isV2) tell(TrialFundStatus.REJECTED);
    else if (kycLevel !== VERIFIED) {
      // Only the right button leads on to the verification. Any other answer is filtered out, and
      // nothing is sent in either case.
      NormalAlert({
        title: $st('kyc_verify_page_title'),
        content: $st('trial_fund_kyc_tips'),
        leftText: $st('trial_fund_later'),
        rightText: $st('trial_fund_verify'),
      })
        .pipe(filter((answer) => answer === 'right'))
        .subscribe(() => verify());
    } else {
      void ReportManager.report(AppReportEventName.trial_fund_receive);
      // Both handlers stand in one `then`, so the second one gets failures of `applyForFund` only,
      // not errors thrown while a decision is told. A failure leaves `isApplying` false, and the
      // user can try again.
      run(() =>
        applyForFund(account).then(
          (decision) => {
            // `APPLYING` keeps the button locked after the attempt has ended; the other decisions
            // release it.
            setApplying(decision === TrialFundStatus.APPLYING);
            tell(decision);
          },
          (failure) =>
            toast(typeof failure === 'string' ? failure : String(ErrorGenerate.formatterError(failure).message)),
        ),
      );
    }
  };
  return { isLoading, isBusy: isBusy || isApplying, apply };
}
