import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import { useAppSelector } from '@/core/store/AppState';

/** Id of the last user of this phone who has agreed to the reminders. */
const agreed = storedChoice<string>({
  key: LocalStorageKey.HAS_APPROVED_STAKING_POLICY,
  read: (stored) => stored ?? '',
  write: (userId) => userId,
});

/** Whether the user has agreed to the reminders. They are asked once. */
export function useStakingPolicy(): [isAgreed: boolean, change: (isAgreed: boolean) => void] {
  const userId = useAppSelector(({ accountInfo }) => String(accountInfo.userId ?? ''));
  const choice = agreed.useChoice();
  return [userId !== '' && choice === userId, (agrees) => agreed.choose(agrees ? userId : '')];
}
