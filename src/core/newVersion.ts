import { BehaviorSubject } from 'rxjs';
import { isOutdated } from '@/platform/sharedScripts';

/** Whether a newer version of the app is known to be out: what hasn't loaded yet is gone then. */
export const newVersion = new BehaviorSubject(false);

let asking: Promise<void> | undefined;

async function ask(): Promise<void> {
  if (!newVersion.value && (await isOutdated())) newVersion.next(true);
  asking = undefined;
}

/** For whatever couldn't load a part of the app. Ends once it is known whether that is why, or can't be. */
export function askForNewVersion(): Promise<void> {
  asking ??= ask();
  return asking;
}
