import { reloadAppAsync } from 'expo';
import { keyValueStorage } from './keyValueStorage';

const RELOADED = 'APP_RELOADED';

/** Loads the app's scripts anew, which runs the whole start again. */
export const reloadApp = (_link?: string): void => {
  const restart = () => reloadAppAsync();
  keyValueStorage.setItem(RELOADED, '1').then(restart, restart);
};

async function readNote(): Promise<boolean> {
  const note = await keyValueStorage.getItem(RELOADED).catch(() => null);
  if (note) await keyValueStorage.removeItem(RELOADED).catch(() => {});
  return note !== null;
}

let answer: Promise<boolean> | undefined;

/**
 * Whether this start followed `reloadApp`. The system then still names the link or message that had once opened the
 * app.
 */
export function wasReloaded(): Promise<boolean> {
  answer ??= readNote();
  return answer;
}
