/*
 * Shows the offer of a trial fund and answers the press that claims it. The page reads the
 * activity and hands it, once loaded, to the body, which draws its amount, steps and buttons. The
 * activity's disable_code governs both the look of the claim button and what a press does: a sheet
 * that leads on to the details page, an identity check, or a toast with the reason. Confirming the
 * sheet sends no request from here but passes the activity on to the next page.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { filter } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportDualTrialEnum } from '@/core/reports/eventNames';
import { ReportUtils } from '@/core/reports/ReportUtils';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useOwnLive } from '@/core/useLive';
import { CreateOrderPrepare } from '@/features/trading';
import { amountText } from '@/lib/common/figures';
import { followByReading } from '@/lib/common/follow';
import { DCMV2 } from '@/lib/earn/dualCalls';
import {
  DCMActivityDisableCode,
  DCMActivityDisableDetails,
  DCMActivityName,
  DCMActivityType,
  type WireDualActivity,
} from '@/lib/earn/wireDual';
import type { MessageKey } from '@/locales/en';
import { LabelButton } from '@/ui/buttons/LabelButton';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { Loaded } from '@/ui/loading/Loaded';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { GeneralSheetView } from '@/ui/sheets/GeneralSheetView';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import type {} from '../routes';
import { dualTrialIds } from '../testIds';

/**
 * Taken out as plain names to serve as computed keys in REASONS and in the comparisons below.
 */
const { enabled, already_use, key_disable, adv_not_start, adv_expired, database_error } = DCMActivityDisableCode;

/**
 * The picture's radius of 66 is half its side of 132, which makes it a circle, so these numbers
 * have to change together.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    picture: {
      alignSelf: 'center',
      width: 132,
      height: 132,
      marginVertical: 24,
      borderRadius: 66,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
    value: { fontSize: 40, lineHeight: 48, fontWeight: '700', textAlign: 'center', color: theme.increase },
    free: { marginTop: 4, fontSize: 17, lineHeight: 24, textAlign: 'center', color: theme.accent },
    card: { marginTop: 28, padding: 18, gap: 12, borderRadius: 16, backgroundColor: theme.c_F8F9FB_1B1C1F },
    title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    step: { flexDirection: 'row', gap: 12 },
    number: { width: 16, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.primary },
    text: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    note: { paddingTop: 12, borderTopWidth: 1, borderColor: theme.divider, fontSize: 13, color: theme.accentSub },
    buttons: { marginTop: 28, gap: 12 },
  });

/**
 * Texts that say why the user can't have the trial fund. A user who isn't verified is asked to verify their identity
 * instead.
 */
const REASONS: Partial<Record<DCMActivityDisableCode, MessageKey>> = {
  [database_error]: 'service_failed',
  [already_use]: 'dcfm_trial_fund_already_use',
  [adv_not_start]: 'dual_trial_not_started',
  [adv_expired]: 'dual_trial_over',
};

/**
 * Returns the press handler of the claim button. It handles refused users too, because the button
 * only looks disabled for them, so each code has to end in some answer.
 */
function useClaim(activity: WireDualActivity): () => void {
  const $st = useStr();
  const sheet = useAppSheet();
  const { disable_code, invest_amount, quote } = activity;
  // Closes the sheet before the navigation, so that it doesn't stay above the details page.
  const goOn = () => {
    sheet.dismissAll();
    // The title is set after the spread, so it replaces any title that the activity brings along.
    navigate(MainRouterName.DualCoinFMDetails, { data: { ...activity, title: $st('dcfm_trial_fund_only_title') } });
  };
  return () => {
    // Reported ahead of the branches, so presses that end in a refusal are counted too, along with
    // their code.
    ReportUtils.reportDualTrial(ReportDualTrialEnum.click_free, { value: disable_code });
    if (disable_code === enabled) {
      const amount = amountText(invest_amount, quote);
      // Both buttons close the sheet: the cancel button does nothing more, while the confirm
      // button goes through goOn and then navigates.
      sheet.present(
        StackBottomSheetType.custom,
        <GeneralSheetView
          title={$st('dual_get_trial_success_title', { amount })}
          desc={$st('dual_get_trial_success_desc')}
          cancelText={$st('button_not_now')}
          confirmText={$st('dual_get_trial_success_confirm_button')}
          onCancel={sheet.dismissAll}
          onConfirm={goOn}
        />,
        [370],
      );
    } else if (disable_code === key_disable) {
      // The service may know of an obstacle that the app's own check doesn't find. Without the toast, the user would
      // then be told nothing.
      ProgressHud.during(CreateOrderPrepare())
        .pipe(filter(Boolean))
        .subscribe(() => toast($st('dcfm_trial_fund_need_kyc')));
    } else {
      // REASONS covers only some of the codes. One without an entry gets the text for a trial that
      // is over.
      toast($st(REASONS[disable_code] ?? 'dual_trial_over'));
    }
  };
}

/**
 * Gets an activity that has already loaded, so nothing in here needs a case for waiting.
 */
function TrialFund({ activity }: { activity: WireDualActivity }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const claim = useClaim(activity);
  const { disable_code, extra, invest_amount, quote } = activity;
  // Formatted once for both the large figure and the second step, so the two can't differ.
  const amount = amountText(invest_amount, quote);
  // Whether the user has invested their own money before. Such users get no trial, and have no history of one.
  const isTooLate =
    disable_code === already_use && extra?.disable_detail === DCMActivityDisableDetails.DualAlreadyHasOrderMsg;
  // The texts double as React keys below, so they have to differ from each other. Their place
  // gives the number shown, from 1 to 3.
  const steps = [
    $st('dcfm_trial_fund_course1'),
    $st('dcfm_trial_fund_course2', { value: amount }),
    $st('dcfm_trial_fund_course3_v2'),
  ];
  // A user who has used up the trial can still open the history, as already_use alone doesn't set
  // isTooLate. The test is needed here because the button takes presses even when it looks
  // disabled.
  const openHistory = () => {
    if (isTooLate) toast($st('dcfm_trial_fund_already_use'));
    else navigate(MainRouterName.DualHistoryOrderPage, { activity_type: DCMActivityType.user_adv });
  };
  return (
    <>
      <View style={styles.picture}>
        <IconCoinMarket target={quote} size={72} />
      </View>
      <Text style={styles.value}>{amount}</Text>
      <Text style={styles.free}>{$st('dcfm_trial_fund_for_free')}</Text>
      <View style={styles.card}>
        <Text style={styles.title}>{$st('dcfm_trial_fund_how_to_use')}</Text>
        {steps.map((step, index) => (
          <View key={step} style={styles.step}>
            <Text style={styles.number}>{index + 1}</Text>
            <Text style={styles.text}>{step}</Text>
          </View>
        ))}
        <Text style={styles.note}>{$st('dcfm_trial_fund_course_tip')}</Text>
      </View>
      <View style={styles.buttons}>
        <LabelButton
          block
          type="primary"
          testID={dualTrialIds.claim}
          fakeDisable={disable_code !== enabled}
          text={$st('dcfm_trial_fund_request_and_use')}
          onPress={claim}
        />
        <LabelButton
          block
          testID={dualTrialIds.history}
          fakeDisable={isTooLate}
          text={$st('dual_trial_orders')}
          onPress={openHistory}
        />
      </View>
    </>
  );
}

/** Page of the trial fund: money that the user can invest once. It costs them nothing, and they keep its profit. */
export default function TrialFundPage() {
  const $st = useStr();
  // The default gives the report below an event name when the route was opened without a source.
  const { from = ReportDualTrialEnum.fromOther } = useRouteParams<'DCFMTrialFundPage'>();
  // Read in the page and not in the body, so the header stands while the activity loads and the
  // body can rely on a known one.
  const activity = useOwnLive('dual trial fund', (reloads) =>
    followByReading({
      name: 'queryActivity',
      // Asks for the activity named user_adv. The history button passes the type of the same name,
      // so both concern the same trial.
      read: () => DCMV2.queryActivity(DCMActivityName.user_adv),
      reloads,
    }),
  );
  // Sends two events when the page opens, one named after the source and one with a fixed name.
  // Only a change of source repeats them, so a reload of the activity isn't counted as another
  // visit.
  useEffect(() => {
    ReportUtils.reportDualTrial(from, { value: '1' });
    ReportUtils.reportDualTrial(ReportDualTrialEnum.StructuredTrail, { value: '1' });
  }, [from]);
  return (
    <FormPage header={<NavigationHeader title={$st('dual_trial_fund')} />}>
      <Loaded of={activity}>{(known) => <TrialFund activity={known} />}</Loaded>
    </FormPage>
  );
}
