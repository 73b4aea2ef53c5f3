/*
 * Checks what the user is told about an order in one step, and whether settleOrder says that the
 * question may close. The modules that tell the user are mocked, so that their calls can be
 * counted.
 */
import { NEVER, of, throwError } from 'rxjs';
import { signedInUserId } from '@/core/account/signedInUser';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toastError } from '@/ui/overlays/toast';
import { settleOrder } from './settleOrder';

jest.mock('@/core/account/signedInUser');
jest.mock('@/ui/alerts/tellOutcomeUnknown');
jest.mock('@/ui/overlays/toast');

const onEnd = jest.fn();
const order = (status: string) => of([{ status }]);
const fails = (code: number | string) => throwError(() => ErrorGenerate.generateError(code, 'no'));

beforeEach(() => jest.useFakeTimers());

// The last column counts the calls of onEnd, tellOutcomeUnknown and toastError, in this order.
test.each([
  ['that goes through', of('1'), order('success'), true, [1, 0, 0]],
  ['that fails', of('1'), order('fail'), true, [1, 0, 0]],
  ['that takes long', of('1'), order('pending'), true, [0, 1, 0]],
  ['whose state isn’t told', of('1'), fails(500), true, [0, 1, 0]],
  ['that is refused', fails(-20002), NEVER, false, [0, 0, 1]],
  ['whose answer is lost', fails(TIME_OUT), NEVER, true, [0, 1, 0]],
])('an order %s is told once, and tried again only when it was refused', async (_, place, answer, isLast, told) => {
  jest.clearAllMocks();
  const settled = settleOrder({ page: 'Buy', place, read: () => answer, onEnd });
  // The fake clock has to move before the result is awaited, or a wait inside the follow-up would
  // not end.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await settled).toBe(isLast);
  expect([onEnd, tellOutcomeUnknown, toastError].map((call) => jest.mocked(call).mock.calls.length)).toEqual(told);
});

test.each([of('1'), fails(-20002), fails(TIME_OUT)])('the next user hears nothing of it', async (place) => {
  jest.clearAllMocks();
  jest.mocked(signedInUserId).mockReturnValue('1');
  const settled = settleOrder({ page: 'Buy', place, read: () => of([{ status: 'pending' }]), onEnd });
  // settleOrder has read user 1 before its first await, so this change comes while the order is
  // still under way.
  jest.mocked(signedInUserId).mockReturnValue('2');
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await settled).toBe(true);
  for (const tell of [onEnd, tellOutcomeUnknown, toastError]) expect(tell).not.toHaveBeenCalled();
});
