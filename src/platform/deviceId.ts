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

/** An id of our own, kept in a store. One that is locked or broken costs the device its name, not the app its start. */
export function keptDeviceId(store: () => Store): string {
  const known = attempt(() => store().getItem(DEVICE_ID));
  if (known) return known;
  const id = randomId();
  attempt(() => store().setItem(DEVICE_ID, id));
  return id;
}
