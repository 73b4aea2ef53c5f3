import { loadPublishers } from '@/core/follow/tradeFollowSlice';
import { usePatience } from '@/core/usePatience';
import { Loaded } from '@/ui/loading/Loaded';

/** Who writes for others isn't known yet. */
export function ExpertsPending() {
  const { isOver, retry } = usePatience(loadPublishers);
  return <Loaded of={{ failure: isOver, reload: retry }}>{() => null}</Loaded>;
}
