/*
 * Turns a refused standing into the fitting dialog: an alert with another try, a sheet for a
 * region that isn't served, or an offer of support for a final refusal. `useRefusal` supplies the
 * texts, and the returned function passes through the check for the Social Security number before
 * it shows any of them. The level decides where another try leads.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { refreshKycData } from '@/core/account/kycData';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { fastReport } from '@/core/reports/fastReport';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { offerSupport } from '@/features/support';
import { KYCLevelStatus } from '@/lib/account/kycVocabulary';
import { ShowRootSheetSingleAlert } from '@/ui/sheets/SingleAlertView';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { startLevelTwo } from './levelTwo';
import { ChangeKYCLevelTips } from './parts/ChangeKYCLevelTips';
import type { Standing } from './standing';
import { useRefusal } from './useRefusal';
import { useSSNCallback } from './useSSNCallback';

/** Lets the user show their documents again. */
function applyAgain(): void {
  fastReport({ key: 'enter_kyc_level2', from_app: 'kycInfo', channel: [DATA_REPORT_CHANNEL.enumMixpanel] });
  refreshKycData();
  startLevelTwo();
}

const createStyles = (theme: Theme) =>
  StyleSheet.create({ text: { fontSize: 14, lineHeight: 20, color: theme.c_292C33_FFFFFF } });

/** Text for a final refusal. Users with money here can't withdraw it, so the text says how they get it. */
function FinalRefusal({ reason }: { reason: ReactNode }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <Text style={styles.text}>
      {reason}
      {`\n\n${$st('kyc_refused_money')}`}
    </Text>
  );
}

/**
 * Explains why a check was refused, and offers the next step if there is one. If the Social Security number is missing,
 * it is asked for first.
 */
export function useExplanation(standing: Standing): () => void {
  const $st = useStr();
  const appSheet = useAppSheet();
  const withNumber = useSSNCallback();
  const { isNotServed, title, text } = useRefusal(standing);
  const { level, state } = standing;

  // States other than the two refusals match no branch and show nothing, so it may be called while
  // a review is still running.
  const explain = () => {
    if (state === KYCLevelStatus.HALF_FAILED) {
      // Level 0 means that the first level was refused, so the form is opened again; above that,
      // the documents are what has to be sent again.
      const again = level === 0 ? () => navigate(MainRouterName.KYCLevelOneApplyUS) : applyAgain;
      ShowRootSheetSingleAlert({
        title: $st('kyc_failed_reason'),
        content: text || title,
        actions: [{ text: $st('button_not_now') }, { text: $st('kyc_re_apply'), onPress: again }],
      });
    } else if (state === KYCLevelStatus.FAILED && isNotServed) {
      // This case must be tested before the general `FAILED` branch, which would otherwise catch
      // it and offer support without the way to apply again.
      const sheet = <ChangeKYCLevelTips failedReason={text} goToVerify={applyAgain} close={appSheet.dismissAll} />;
      appSheet.present(StackBottomSheetType.custom, sheet, []);
    } else if (state === KYCLevelStatus.FAILED) {
      // At level 0 the reason is a fixed text. Above it, `title` is used, which can be an element
      // with a link instead of a string; that is why `FinalRefusal` takes a node.
      offerSupport({
        title: $st(level === 0 ? 'kyc_certify_failed' : 'serve_us_state_kyc2_not_support_title'),
        content: <FinalRefusal reason={level === 0 ? $st('kyc_level_one_reject_reason') : title} />,
      }).subscribe();
    }
  };
  // If the number is missing, this call asks for it and `explain` doesn't run.
  return () => withNumber(explain);
}
