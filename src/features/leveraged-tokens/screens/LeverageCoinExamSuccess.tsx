/*
 * Tells the user that the quiz is passed, and takes the quiz page out of the navigation history
 * once mounted. After that, the header and the button can simply go back.
 */
import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { ResultView } from '@/ui/layout/ResultView';
import { leveragedIds } from '../testIds';

/** Page after a passed quiz. "Back" leads to the page from which the quiz was opened. */
export default function LeverageCoinExamSuccess() {
  const $st = useStr();
  const navigation = useNavigation();
  useEffect(() => {
    // The function form works on the navigator's current state rather than on one captured at
    // render.
    navigation.dispatch((state) => {
      const routes = state.routes.filter(({ name }) => name !== 'leverageCoinExam');
      // The index has to be counted anew, as the list is now shorter. Home, quiz and this page
      // with index 2 become home and this page with index 1; the old index would point past the
      // end.
      return CommonActions.reset({ ...state, routes, index: routes.length - 1 } as never);
    });
  }, [navigation]);
  return (
    <FormPage header={<NavigationHeader />}>
      <ResultView
        title={$st('leverage_coin_test_answer_success')}
        lines={[$st('leverage_coin_test_answer_success_desc')]}
        button={{ text: $st('button_done'), testID: leveragedIds.done, onPress: () => navigation.goBack() }}
      />
    </FormPage>
  );
}
