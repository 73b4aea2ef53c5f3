import { useAccountInfo } from '@/core/account/useAccount';
import { useAccountMigrateInfo } from '@/core/account/useAccountMigrateInfo';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { useResumedMove } from './useResumedMove';
import { useShouldShowUpdate } from './useShouldShowUpdate';

const Tip = lazyScreenWith('accountMove')(
  () => import('./AccountMoveTip'),
  () => null,
);

/** For the ACCOUNT tab: the way to move the account or, once it has moved, to what it had before. */
export function AccountMoveTips() {
  useResumedMove();
  const isInvited = useShouldShowUpdate();
  const { fromV1 } = useAccountMigrateInfo(useAccountInfo());
  return isInvited || fromV1 ? <Tip hasMoved={fromV1} /> : null;
}
