/*
 * Checks when the block looks at the region again, with the place fixed to New York and the app's
 * focus driven by hand.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { BehaviorSubject } from 'rxjs';
import { PageFocusManager } from '@/core/PageFocusManager';
import { openPage } from '@/ui/testing';
import RegionBlock from './RegionBlock';

const mockLookAgain = jest.fn();
jest.mock('./locationHooks', () => ({ useIPLimitSuspendedInner: () => ['New York', {}, mockLookAgain] }));

it('looks again when the app comes back, and when somebody asks whose phone closes no apps', async () => {
  const inFront = new BehaviorSubject(true);
  jest.spyOn(PageFocusManager.instance, 'getPageFocusObservable').mockReturnValue(inFront);
  openPage(RegionBlock);
  // The subject's first value only says that the app is in front, so it must not count as a
  // return.
  expect(mockLookAgain).toHaveBeenCalledTimes(0);
  act(() => inFront.next(false));
  // Only the change back to `true` counts; the `false` before it is filtered out.
  act(() => inFront.next(true));
  expect(mockLookAgain).toHaveBeenCalledTimes(1);
  await act(async () => fireEvent.press(screen.getByText('Check again')));
  expect(mockLookAgain).toHaveBeenCalledTimes(2);
  expect(screen.getByText(/You seem to be in New York/, { includeHiddenElements: true })).toBeTruthy();
});
