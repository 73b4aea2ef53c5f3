import { type ComponentType, createElement, useEffect, useState } from 'react';
import { defer, EMPTY, from, map, switchMap, timer } from 'rxjs';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { readStartAddress, staysReachable } from '@/platform/startAddress';

/** Pause (ms) before links from outside are followed. By then the first frame is on the screen. */
const FIRST_FRAME = 50;

interface Outside {
  Hooks: ComponentType<{ startAddress: string | undefined }>;
  startAddress: string | undefined;
}

const load = () => import('@/features/outside/OutsideHooks');

/**
 * Follows links and messages from outside while the app runs. In a browser only the page's own address counts, so most
 * visits load nothing here.
 */
export function AppHooksHolder() {
  const [outside, setOutside] = useState<Outside>();
  useEffect(() => {
    const loading = timer(FIRST_FRAME)
      .pipe(
        switchMap(() => from(readStartAddress())),
        switchMap((startAddress) =>
          startAddress || staysReachable()
            ? requestWithRetry(() => defer(load), { name: 'outside' }).pipe(
                map(({ default: Hooks }) => ({ Hooks, startAddress })),
              )
            : EMPTY,
        ),
      )
      .subscribe(setOutside);
    return () => loading.unsubscribe();
  }, []);
  return outside ? createElement(outside.Hooks, { startAddress: outside.startAddress }) : null;
}
