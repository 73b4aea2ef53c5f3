/*
 * Runs the exam page in a test stack, gives the right answer to every question, and checks where
 * the user ends up for each kind of reply to the application. The service call is replaced by an
 * observable that emits the row's reply at once.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { navigate } from '@/core/navigation/navigate';
import { DualCoinMgrAPI } from '@/lib/earn/dualPreCalls';
import { DualCoinMgrPermission, type DualPermissionInfo } from '@/lib/earn/wireDualPre';
import { openStack } from '@/ui/testing';
import { dualPlanIds } from '../testIds';
import ExamPage from './ExamPage';
import ExamSuccessPage from './ExamSuccessPage';
import { EXAM } from './questions';

const { ACCEPTED, REVIEWING, REJECTED } = DualCoinMgrPermission;

test.each<[string, DualPermissionInfo | undefined, string | undefined]>([
  ['passes with a permission', { status: ACCEPTED }, dualPlanIds.passed],
  ['passes without a status', {}, dualPlanIds.passed],
  ['waits for a review', { status: REVIEWING }, undefined],
  ['leaves after a refusal', { status: REJECTED }, undefined],
  ['can be sent again after an empty answer', undefined, dualPlanIds.submit],
])('an exam with the right answers %s', async (_, answer, shown) => {
  jest.spyOn(DualCoinMgrAPI, 'applyForPermission').mockReturnValue(of(answer));
  openStack({ DualInvestExam: ExamPage, DualInvestExamSuccess: ExamSuccessPage }, { accountInfo: { userId: 'ann' } });
  act(() => navigate('DualInvestExam'));
  // Options are found by question and answer number, since the page shows the questions in random
  // order.
  for (const { qIndex, trueAnswerIndex } of EXAM) {
    fireEvent.press(await screen.findByTestId(dualPlanIds.answer(qIndex, trueAnswerIndex)));
  }
  fireEvent.press(screen.getByTestId(dualPlanIds.submit));
  const ids = [dualPlanIds.passed, dualPlanIds.submit];
  // Looking for both ids also proves absence: an undefined row expects neither, as the user has
  // left the exam without reaching the success page.
  expect(ids.filter((id) => screen.queryByTestId(id))).toEqual(shown ? [shown] : []);
});
