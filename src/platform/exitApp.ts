import { BackHandler, Platform } from 'react-native';

/** Whether the system lets an app close itself: iPhones don't. */
export const CAN_EXIT = Platform.OS !== 'ios';

export const exitApp = (): void => BackHandler.exitApp();
