import { type ComponentType, createElement, useEffect, useState } from 'react';
import { defer } from 'rxjs';
import { useIpLimits } from '@/core/config/configFiles';
import { useIPLocale } from '@/core/config/ipLocale';
import { loadTexts } from '@/core/i18n/texts';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { suspectedPlace } from './region/suspended';

const load = () => Promise.all([import('./region/RegionBlock'), loadTexts('regions')]);

/**
 * Loads the block for regions that the exchange doesn't serve, but only for users who may be in one. It stands at the
 * root of the app.
 */
export function RegionWatch() {
  const isSuspect = suspectedPlace(useIPLocale(), useIpLimits()) !== undefined;
  const [Block, setBlock] = useState<ComponentType>();
  useEffect(() => {
    if (!isSuspect) return;
    const loading = requestWithRetry(() => defer(load), { name: 'RegionBlock' }).subscribe(([module]) =>
      setBlock(() => module.default),
    );
    return () => loading.unsubscribe();
  }, [isSuspect]);
  return isSuspect && Block ? createElement(Block) : null;
}
