import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { stopFollowing } from './follow';

/** Unfollows an expert without a question, for lists in which the user tidies up. `SubscribeBadge` asks first. */
export function useUnFollow({ user_id }: Pick<TradePublisher, 'user_id'>) {
  const $st = useStr();
  const [, run] = useOneAttempt();
  return (onDone?: (userId: string) => void) =>
    run(async () => {
      if (await stopFollowing({ user_id }, $st)) onDone?.(user_id);
    });
}
