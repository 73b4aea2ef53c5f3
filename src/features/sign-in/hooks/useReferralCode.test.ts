/*
 * Checks `useReferralCode` against the mocked-free path through storage: a stored code fills the
 * field, and emptying the field clears the store.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { firstValueFrom } from 'rxjs';
import { getReferralCode } from '@/core/referral/localReferralCode';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { useReferralCode } from './useReferralCode';

test('the code of a link is offered, and forgotten when the user takes it away', async () => {
  await AsyncStorage.setItem(LocalStorageKey.KEY_INVITE_INFO, 'ANN123');
  const { result } = renderHook(() => useReferralCode(true));
  await waitFor(() => expect(result.current.code).toBe('ANN123'));
  // Empty text is too short for a lookup, so this only resets the stored code.
  act(() => result.current.change(''));
  expect(await firstValueFrom(getReferralCode())).toBeNull();
});
