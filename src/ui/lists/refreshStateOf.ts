import type { Live } from '@/lib/common/follow';
import { RefreshState } from './RefreshFlatList';

/** State of a list that follows its service, as `RefreshFlatList` needs it. */
export function refreshStateOf({ data, failure, isReloading }: Live<readonly unknown[]>): RefreshState {
  if (isReloading) return RefreshState.HeaderRefreshing;
  if (data) return data.length === 0 ? RefreshState.EmptyData : RefreshState.Idle;
  return failure ? RefreshState.Failure : RefreshState.HeaderRefreshing;
}
