import { useEffect, useState } from 'react';
import { firstValueFrom } from 'rxjs';
import { listOf, mapOf, text } from '@/lib/common/readers';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { signedInUserId } from './signedInUser';
import { useAccountInfo } from './useAccount';

/** Parts of the app that users can become testers of. */
export const BETA_MODULE_IDS = { ach: 'dw-ach' } as const;

/** User ids of the testers on this device, by part of the app. */
const stored = () =>
  LocalStorageManager.getObject<Record<string, string[]>>(
    LocalStorageKey.INTERNAL_TEST_JOIN_KEY,
    {},
    mapOf(listOf(text)),
  );

/** Makes the signed-in user a tester of a part of the app. */
export async function joinBetaTest(id: string): Promise<void> {
  const all = await firstValueFrom(stored());
  const testers = new Set([...(all[id] ?? []), signedInUserId()]);
  await LocalStorageManager.setObject(LocalStorageKey.INTERNAL_TEST_JOIN_KEY, { ...all, [id]: [...testers] });
}

/** Whether the signed-in user is a tester of a part of the app. */
export function useIsTester(id: string): boolean {
  const { userId } = useAccountInfo();
  const [testers, setTesters] = useState<string[]>([]);
  useEffect(() => {
    const reading = stored().subscribe((all) => setTesters(all[id] ?? []));
    return () => reading.unsubscribe();
  }, [id]);
  return userId !== undefined && testers.includes(userId);
}
