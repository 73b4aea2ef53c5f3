/*
 * Confirms the payment and offers one button that leads on to a bot. The target is the route from
 * the app's configuration, or the growth form if no route results from it. A press is reported
 * before it navigates.
 */
import { useAppConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { openAppRoute, readAppRoute } from '@/core/navigation/openAppRoute';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { ResultView } from '@/ui/layout/ResultView';
import { openGrowthForm } from '../openGrowthForm';
import { trialFundIds } from './testIds';

/** Page after the trial fund has been paid. It leads on to a bot for the fund. */
export default function TrialFundSuccessScreen() {
  const $st = useStr();
  const route = readAppRoute(useAppConfig().trialFund?.receivedNav);
  const tryBot = () => {
    // `void` leaves the promise unawaited on purpose, so opening the bot doesn't wait until the
    // report is done.
    void ReportManager.report(AppReportEventName.trial_fund_try_the_bot);
    if (route) openAppRoute(route);
    else openGrowthForm();
  };
  return (
    <FormPage header={<NavigationHeader />}>
      <ResultView
        title={$st('trial_fund_success_title')}
        lines={[$st('trial_fund_success_desc')]}
        button={{ text: $st('try_the_bot'), testID: trialFundIds.tryBot, onPress: tryBot }}
      />
    </FormPage>
  );
}
