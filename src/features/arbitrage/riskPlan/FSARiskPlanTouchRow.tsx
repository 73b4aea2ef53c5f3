/*
 * Draws a one-line link whose shield and text both follow the risk plan status kept in the store.
 * It takes no props and reads the plan itself, so a sheet can place it without passing anything.
 */
import { StyleSheet } from 'react-native';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { openWebPage } from '@/core/navigation/openWebPage';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { PlanShield } from './PlanShield';
import { useRiskPlan } from './useRiskPlan';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 6 },
    text: {
      fontSize: 12,
      lineHeight: 17,
      textDecorationLine: 'underline',
      textDecorationStyle: 'dashed',
      color: theme.accentSub,
    },
  });

/** Row for a sheet that says whether the risk plan covers the user's bots. A press opens the plan's rules. */
export function FSARiskPlanTouchRow() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  const plan = useRiskPlan();
  // While the status isn't known, nothing is drawn, so the row never claims that the user hasn't
  // joined. The hooks stay above this return because React needs the same hooks on each render.
  if (!plan) return null;
  const showRules = () => {
    // The sheets go first, so that none is left over the web page.
    sheet.dismissAll();
    openWebPage(webPage($st('fsa_risk_plan_link')));
  };
  return (
    <TouchableOpacity accessibilityRole="link" style={styles.row} onPress={showRules}>
      <PlanShield size={15} />
      <Text style={styles.text}>{$st(plan.is_joined ? 'had_join_fsa_risk_plan' : 'no_join_fsa_risk_plan')}</Text>
    </TouchableOpacity>
  );
}
