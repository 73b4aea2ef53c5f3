import { lockAsync, OrientationLock } from 'expo-screen-orientation';

// A tablet that shows several apps side by side can't be turned for one of them.
const lock = (orientation: OrientationLock) => void lockAsync(orientation).catch(() => {});

/** Turns the screen on its side, whichever way the phone is held. */
export const turnScreen = (): void => lock(OrientationLock.LANDSCAPE);

/** Turns the screen upright again, as all other pages need it. */
export const turnScreenBack = (): void => lock(OrientationLock.PORTRAIT_UP);

export const canTurnScreen = true;
