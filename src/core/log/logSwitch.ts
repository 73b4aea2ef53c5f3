import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { Log } from './Log';

const [ON, OFF] = ['1', '0'];

const stored = () => LocalStorageManager.get(LocalStorageKey.LOCAL_LOG_SWITCH, ON);

/** Turns the log on or off, as the user last chose. The log is on until storage has answered. */
export const startLogSwitch = (): void => {
  stored().subscribe((text) => Log.turn(text === ON));
};

export const isLogOn = (then: (isOn: boolean) => void) => stored().subscribe((text) => then(text === ON));

export function turnLog(on: boolean): void {
  Log.turn(on);
  void LocalStorageManager.set(LocalStorageKey.LOCAL_LOG_SWITCH, on ? ON : OFF);
}
