import { loadPublishers } from '@/core/follow/tradeFollowSlice';
import { usePatience } from '@/core/usePatience';
import { Loaded } from '@/ui/loading/Loaded';

/** Shown while the list of experts isn't known yet. */
export function ExpertsPending() {
  const { isOver, retry } = usePatience(loadPublishers);
  return <Loaded of={{ failure: isOver, reload: retry }}>{() => null}</Loaded>;
}
