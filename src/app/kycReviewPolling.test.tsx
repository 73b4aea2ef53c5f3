/*
 * Checks on a fake clock that useKycReviewPolling keeps asking during a review and stops after it.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { AccountManager } from '@/core/account/AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_SIGN_IN, TYPE_ACCOUNT_USER_KYC } from '@/core/account/accountActions';
import { UNKNOWN_KYC } from '@/core/account/accountInfo';
import { useKycReviewPolling } from '@/core/account/useAccount';
import { AppState } from '@/core/store/AppState';
import type { KYCLevelStatus } from '@/lib/account/kycVocabulary';
import { getStore } from './store';

jest.useFakeTimers();

const store = getStore();
// dispatchAccount gets no store as an argument, so AppState must hold the same one that the
// Provider gives to the hook.
AppState.store = store;
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

const review = (first: KYCLevelStatus, second: KYCLevelStatus) => {
  // Levels count from 1: PASSED and REVIEWING become level 1 passed and level 2 under review.
  const levelInfo = [first, second].map((result, index) => ({ level: index + 1, result }));
  dispatchAccount(TYPE_ACCOUNT_USER_KYC, { kycData: { ...UNKNOWN_KYC, kycInfo: { levelInfo } } });
};

it('asks every 20 seconds while the highest level is under review, also when answers fail or bring nothing new', () => {
  // The replacement brings no answer, so the state stays as it is and polling can't depend on a
  // change.
  const ask = jest.spyOn(AccountManager.shared, 'requestUserKYCData').mockImplementation(() => {});
  dispatchAccount(TYPE_ACCOUNT_SIGN_IN, { userId: 'ann' });
  review('PASSED', 'REVIEWING');
  renderHook(useKycReviewPolling, { wrapper });
  jest.advanceTimersByTime(60_000);
  // 60 seconds hold three rounds of 20, so mounting alone asks nothing.
  expect(ask).toHaveBeenCalledTimes(3);
  expect(ask).toHaveBeenLastCalledWith('ann');
  act(() => review('PASSED', 'PASSED'));
  jest.advanceTimersByTime(60_000);
  expect(ask).toHaveBeenCalledTimes(3);
  jest.useRealTimers();
});
