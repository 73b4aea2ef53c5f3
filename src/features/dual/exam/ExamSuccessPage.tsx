import { useStr } from '@/core/i18n/useTranslators';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { ResultView } from '@/ui/layout/ResultView';
import { dualPlanIds } from '../testIds';

/**
 * Page for a passed exam, with a way back to the page that asked for the exam. That page then reads the user's
 * permission again.
 */
export default function ExamSuccessPage() {
  const $st = useStr();
  const goBack = useGoBack();
  return (
    <FormPage header={<NavigationHeader />}>
      <ResultView
        title={$st('dual_exam_passed')}
        lines={[$st('dual_invest_exam_success_view_tips')]}
        button={{ text: $st('dual_invest_exam_entry_title'), testID: dualPlanIds.passed, onPress: goBack }}
      />
    </FormPage>
  );
}
