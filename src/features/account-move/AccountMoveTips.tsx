import { useAccountInfo } from '@/core/account/useAccount';
import { useAccountMigrateInfo } from '@/core/account/useAccountMigrateInfo';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { useResumedMove } from './useResumedMove';
import { useShouldShowUpdate } from './useShouldShowUpdate';

const Tip = lazyScreenWith('accountMove')(
  () => import('./AccountMoveTip'),
  () => null,
);

/** Tip on the ACCOUNT tab for users who can move their account, or have moved it. */
export function AccountMoveTips() {
  useResumedMove();
  const isInvited = useShouldShowUpdate();
  const { fromV1 } = useAccountMigrateInfo(useAccountInfo());
  return isInvited || fromV1 ? <Tip hasMoved={fromV1} /> : null;
}
