import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { stopFollowing } from './follow';

/** For lists in which people tidy up: ends following without a question. `SubscribeBadge` asks. */
export function useUnFollow({ user_id }: Pick<TradePublisher, 'user_id'>) {
  const $st = useStr();
  const [, run] = useOneAttempt();
  return (onDone?: (userId: string) => void) =>
    run(async () => {
      if (await stopFollowing({ user_id }, $st)) onDone?.(user_id);
    });
}
