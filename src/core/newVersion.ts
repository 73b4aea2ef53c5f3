import { BehaviorSubject } from 'rxjs';
import { isOutdated } from '@/platform/sharedScripts';

/**
 * Whether a newer version of the app was out at the last check. If so, parts of this version that haven't loaded yet
 * are gone.
 */
export const newVersion = new BehaviorSubject(false);

let asking: Promise<void> | undefined;

async function ask(): Promise<void> {
  newVersion.next(await isOutdated());
  asking = undefined;
}

/**
 * Checks whether a newer version of the app is out, after a part of the app couldn't be loaded. Ends once `newVersion`
 * holds the answer, or when nothing can be found out.
 */
export function askForNewVersion(): Promise<void> {
  asking ??= ask();
  return asking;
}
