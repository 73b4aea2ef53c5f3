/*
 * Shows the instructions that come before the bank details for a wire: a guide banner, a card of
 * numbered steps, a card of important notices and a closing tip. The texts come from fixed lists
 * of message keys, translated as the page draws. It loads nothing and takes no input; its button
 * leads on to the page with the recipient's details.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { MarkedText } from '@/ui/text/MarkedText';
import { Text } from '@/ui/text/Text';
import { wireIds } from '../testIds';
import { GuideTipBanner } from './GuideTipBanner';
import { Step, StepCard } from './StepCard';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { gap: 16 },
    heading: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    text: { fontSize: 14, lineHeight: 21, color: theme.accent },
    tip: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/**
 * The order here is the order on screen, and the number comes from the position: the first key, at
 * position 0, is drawn as step 1. The keys also serve as React keys, so none may appear twice.
 */
const STEPS = ['deposit_usd_step_1', 'deposit_usd_step_2', 'deposit_usd_step_3'] as const;
/**
 * Drawn through MarkedText without numbers, unlike the steps, so the order matters for reading
 * alone.
 */
const NOTICES = ['deposit_usd_important_1', 'deposit_usd_important_2', 'deposit_usd_important_3'] as const;

/** Explains how to deposit dollars by wire, before the user sees where to send them. */
export default function DepositUSDPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The empty dependency list ties the report to the mounting of the page, so drawing it again,
  // for instance after a change of theme, doesn't count as another visit.
  useEffect(() => {
    void ReportManager.report(AppReportEventName.deposit_fiat_enter, { app_enter_from: 'wire' });
  }, []);
  // The button passes no parameters on, so the next page has to get the bank details by itself.
  return (
    <FormPage header={<NavigationHeader title={$st('deposit_instructions')} />} bodyStyle={styles.page}>
      <GuideTipBanner />
      <StepCard>
        <Text role="heading" style={styles.heading}>
          {$st('deposit_usd_steps')}
        </Text>
        {STEPS.map((step, position) => (
          <Step key={step} num={position + 1} text={$st(step)} />
        ))}
      </StepCard>
      <StepCard>
        <Text role="heading" style={styles.heading}>
          {$st('deposit_usd_important')}
        </Text>
        {NOTICES.map((notice) => (
          <MarkedText key={notice} text={$st(notice)} style={styles.text} />
        ))}
      </StepCard>
      <Text style={styles.tip}>{$st('deposit_usd_tips')}</Text>
      <PButton
        block
        type="primary"
        text={$st('deposit_usd_next')}
        testID={wireIds.next}
        onPress={() => navigate(MainRouterName.DepositUSDRecipientDetails)}
      />
    </FormPage>
  );
}
