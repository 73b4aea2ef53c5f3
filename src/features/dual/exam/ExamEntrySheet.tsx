/*
 * Presents a bottom sheet that stands between the user and the dual investment exam. A component
 * takes the opener from useExamEntry and runs it to show the sheet, whose single piece of state is
 * whether the risk box is ticked. Starting with the box ticked closes the sheet, runs
 * CreateOrderPrepare under the progress display, and moves on to the exam page if that gives a
 * truthy result.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { filter } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { CreateOrderPrepare } from '@/features/trading';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { ActionSheetFooter } from '@/ui/sheets/ActionSheetFooter';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { dualPlanIds } from '../testIds';
import { StudyLink } from './StudyLink';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { paddingHorizontal: 24, gap: 12 },
    text: { fontSize: 14, lineHeight: 21, color: theme.accentSub },
  });

function DualInvestExamEntrySheet() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  const [knowsRisk, setKnowsRisk] = useState(false);
  const enter = () => {
    // Checked here as well as through enableCommit, so a start without the tick ends in a toast
    // with the sheet still open.
    if (!knowsRisk) return toast($st('dual_invest_exam_sheet_know_risk_toast'));
    // Closed before the check runs, so the sheet is gone whatever comes out. A falsy result is
    // filtered out and nothing navigates.
    sheet.dismissAll();
    // A user who may not invest at all needn't answer questions first.
    ProgressHud.during(CreateOrderPrepare())
      .pipe(filter(Boolean))
      .subscribe(() => navigate(MainRouterName.DualInvestExam));
  };
  return (
    <SheetScrollView fits contentContainerStyle={styles.sheet}>
      <SheetTitle title={$st('dual_invest_exam_sheet_title')} />
      <Text style={styles.text}>{$st('dual_invest_exam_sheet_content')}</Text>
      <StudyLink />
      <Checkbox
        testID={dualPlanIds.knowsRisk}
        checked={knowsRisk}
        text={$st('dual_invest_exam_sheet_know_risk')}
        onChange={setKnowsRisk}
      />
      <ActionSheetFooter
        cancelText={$st('button_not_now')}
        commitText={$st('dual_exam_start')}
        enableCommit={knowsRisk}
        onCancel={sheet.dismissAll}
        onCommit={enter}
      />
    </SheetScrollView>
  );
}

/** Opens the sheet that leads to the exam, for users who may not invest in plans yet. */
export function useExamEntry(): () => void {
  // Taken while rendering, as hooks must be; the returned function can then run later, from a
  // press.
  const sheet = useAppSheet();
  return () => sheet.present(StackBottomSheetType.custom, <DualInvestExamEntrySheet />, ['70%']);
}
