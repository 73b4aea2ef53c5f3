/*
 * Opens the risk plan page with a reading that fails, and then checks that the retry button starts
 * exactly one new reading.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { NEVER, throwError } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { ErrorGenerate } from '@/lib/common/failure';
import { listIds } from '@/ui/lists/testIds';
import { openPage } from '@/ui/testing';
import FSARiskPlan from './FSARiskPlan';

test('the plan is read when its page opens; one that failed to load says so, and is asked for by a press', async () => {
  const read = jest.spyOn(AccountManager.shared, 'updateFSARiskPlanStatusObservable');
  read.mockReturnValue(throwError(() => ErrorGenerate.generateError(-1, 'no')));
  openPage(FSARiskPlan, {}, { accountInfo: { userId: 'ann' } });
  const retry = await screen.findByTestId(listIds.retry);
  // `mockClear` drops the calls made while the page opened, so the count below covers just the
  // press. `NEVER` keeps the second reading pending, which shows that the button goes away while
  // the page waits.
  read.mockClear().mockReturnValue(NEVER);
  await act(async () => fireEvent.press(retry));
  expect(read).toHaveBeenCalledTimes(1);
  expect(screen.queryByTestId(listIds.retry)).toBeNull();
});
