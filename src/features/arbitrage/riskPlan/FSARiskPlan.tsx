/*
 * Reads the user's risk plan afresh, shows whether they have joined and, if not, offers to join.
 * `useFresh` combines the plan from `useRiskPlan` with a reading through `readPlan`, and `Loaded`
 * shows the outcome or a retry. Joining runs from an alert through the request to a toast, and
 * ends with another `readPlan`, so the page needn't change the plan itself.
 */
import { StyleSheet, View } from 'react-native';
import { filter, finalize, switchMap } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { openWebPage } from '@/core/navigation/openWebPage';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useFresh } from '@/core/useLive';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { Loaded } from '@/ui/loading/Loaded';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { RowJumpView } from '@/ui/rows/RowJumpView';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { arbitrageIds } from '../testIds';
import { PlanShield } from './PlanShield';
import { useRiskPlan } from './useRiskPlan';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    state: { alignItems: 'center', gap: 16, paddingVertical: 28 },
    joined: { color: theme.increase },
    text: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: theme.accentSub },
  });

/**
 * Shared by the page's first reading, its retry and the reading after a join request, so all of
 * them go through the same method of the account manager.
 */
const readPlan = () => AccountManager.shared.updateFSARiskPlanStatusObservable();

/** Lets the user join the risk plan after they have agreed. They have joined only if the answer says so. */
function useJoin(): () => void {
  const $st = useStr();
  const api = useTradeAPI();
  // Each call opens the alert, and nothing is sent unless the answer is 'right'. `finalize` runs
  // on success and on failure alike, which matters when the request reached the server but its
  // reply got lost. The extra reading has its own empty error handler, so if it fails, the user
  // still sees only the result of joining.
  return () =>
    NormalAlert({
      title: $st('fsa_join_risk_plan'),
      content: $st('fsa_join_risk_plan_warning'),
      leftText: $st('button_not_now'),
      rightText: $st('button_join_now'),
    })
      .pipe(
        filter((answer) => answer === 'right'),
        switchMap(() =>
          ProgressHud.during(api.joinFSARiskPlan()).pipe(
            // The risk plan is read again after each answer, even a lost one.
            finalize(() => readPlan().subscribe({ error: () => {} })),
          ),
        ),
      )
      .subscribe({
        // A request can succeed and still report `is_joined` as false, which shows the error text.
        // Failures of the request itself go to `toastError`.
        next: ({ is_joined }) => toast($st(is_joined ? 'fsa_join_risk_plan_success' : 'fsa_join_risk_plan_error')),
        error: toastError,
      });
}

/** Page of the fund that pays for losses of arbitrage bots, and whether the user has joined it. */
export default function FSARiskPlan() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The account's record of the risk plan dates from the sign-in, or is missing, so it is read again.
  const known = useFresh('risk plan', useRiskPlan(), readPlan);
  const join = useJoin();
  // A member sees only the shield and the coloured title; the description and the button are for
  // the others. A total or maximum that is missing appears as `UNKNOWN_FIGURE`, so it isn't
  // mistaken for 0 USDT. The path to the rules comes from the translations, so it can differ by
  // language, and its row stays outside `Loaded` to be reachable even when the plan can't be read.
  return (
    <FormPage header={<NavigationHeader title={$st('fsa_risk_plan')} />}>
      <Loaded of={known} height={280}>
        {(plan) => (
          <View style={styles.state}>
            <PlanShield size={88} />
            <CenterTitleText
              text={$st(plan.is_joined ? 'had_join_fsa_risk_plan' : 'no_join_fsa_risk_plan')}
              style={plan.is_joined && styles.joined}
            />
            {!plan.is_joined && (
              <>
                <Text style={styles.text}>
                  {$st('fsa_join_risk_plan_desc', {
                    total: plan.accumulative_investment
                      ? amountText(plan.accumulative_investment, 'USDT')
                      : UNKNOWN_FIGURE,
                    max: plan.auto_join_investment ? amountText(plan.auto_join_investment, 'USDT') : UNKNOWN_FIGURE,
                  })}
                </Text>
                <PButton
                  type="primary"
                  block
                  testID={arbitrageIds.joinPlan}
                  text={$st('button_join_now')}
                  onPress={join}
                />
              </>
            )}
          </View>
        )}
      </Loaded>
      <RowJumpView text={$st('fsa_risk_fund_rules')} onClick={() => openWebPage(webPage($st('fsa_risk_plan_link')))} />
    </FormPage>
  );
}
