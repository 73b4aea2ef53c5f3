/*
 * Opens a page as one user, ends that sign-in, opens the sign-in page and lets somebody sign in,
 * then compares the routes that are left in the stack.
 */
import { act } from '@testing-library/react-native';
import { AccountManager } from '@/core/account/AccountManager';
import type { AccountInfo } from '@/core/account/accountInfo';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { openStack } from '@/ui/testing';
import { pagesOfOthers } from './pagesOfOthers';

const Empty = () => null;
const user = (userId?: string): AccountInfo => ({ userId, isInitialized: true, kycStatus: 'loading' });
const change = (next?: string, previous?: string) => act(() => pagesOfOthers.userChanged?.(user(next), user(previous)));

// In the second case ann is kept as owner and SignIn lies at index 2, so bob's arrival leaves only
// the routes at 0 and 2. In the third no owner is kept, and nothing is closed.
it.each([
  ['ann', true, ['main', 'KYCLevelOneApplyUS', 'SignIn']],
  ['bob', true, ['main', 'SignIn']],
  ['bob', false, ['main', 'KYCLevelOneApplyUS', 'SignIn']],
])('after Ann comes %s; her sign-in ended by itself: %s', (next, hasExpired, pages) => {
  openStack({ KYCLevelOneApplyUS: Empty, SignIn: Empty });
  act(() => navigate('KYCLevelOneApplyUS'));
  AccountManager.shared.signExpiredModalShown = hasExpired;
  change(undefined, 'ann');
  act(() => navigate('SignIn'));
  change(next);
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(pages);
});
