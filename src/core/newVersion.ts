import { BehaviorSubject } from 'rxjs';
import { isOutdated } from '@/platform/sharedScripts';

/** Whether a newer version of the app was out when it was last asked for: what hasn't loaded yet is gone then. */
export const newVersion = new BehaviorSubject(false);

let asking: Promise<void> | undefined;

async function ask(): Promise<void> {
  newVersion.next(await isOutdated());
  asking = undefined;
}

/**
 * Whoever couldn't load a part of the app asks here whether a newer version is out. Ends once `newVersion` tells, or
 * nobody can.
 */
export function askForNewVersion(): Promise<void> {
  asking ??= ask();
  return asking;
}
