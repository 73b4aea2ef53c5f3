import { useEffect, useRef } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { LiveData } from '@/core/useLive';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import { toast } from '../overlays/toast';
import { refreshStateOf } from './refreshStateOf';

const NOTHING: readonly never[] = [];

/**
 * Properties of `RefreshFlatList` for a list that follows its service. After a pull, a short notice says how the
 * refresh went.
 */
export function useLiveList<T>(live: LiveData<readonly T[]>) {
  const $st = useStr();
  const isAsked = useRef(false);
  const { data = NOTHING, failure, isReloading, reload } = live;
  useEffect(() => {
    if (!isAsked.current || isReloading) return;
    isAsked.current = false;
    toast(failure ? formatterToString(failure) : $st('feed_refresh_success_toast'));
  }, [isReloading, failure, $st]);
  return {
    data,
    refreshState: refreshStateOf(live),
    onHeaderRefresh: () => {
      isAsked.current = true;
      reload();
    },
  };
}
