import { randomId } from './randomId';

const DEVICE_ID = 'device_id';

interface Store {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
}

function attempt<T>(run: () => T): T | undefined {
  try {
    return run();
  } catch {
    return undefined;
  }
}

/**
 * The device's id, made by the app and kept in a store. If the store is locked or broken, the device gets another id,
 * but the app still starts.
 */
export function keptDeviceId(store: () => Store): string {
  const known = attempt(() => store().getItem(DEVICE_ID));
  if (known) return known;
  const id = randomId();
  attempt(() => store().setItem(DEVICE_ID, id));
  return id;
}
