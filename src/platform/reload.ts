import { reloadAppAsync } from 'expo';
import { keyValueStorage } from './keyValueStorage';

const RELOADED = 'APP_RELOADED';

/** Loads the app's scripts anew, which runs the whole start again. */
export const reloadApp = (): void => {
  const restart = () => reloadAppAsync();
  keyValueStorage.setItem(RELOADED, '1').then(restart, restart);
};

/** Whether this start followed `reloadApp`, rather than somebody opening the app. */
export async function wasReloaded(): Promise<boolean> {
  const note = await keyValueStorage.getItem(RELOADED).catch(() => null);
  if (note) await keyValueStorage.removeItem(RELOADED).catch(() => {});
  return note !== null;
}
