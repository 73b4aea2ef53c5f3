import { BackHandler } from 'react-native';

/** Closes the app, where the system lets an app do that: iPhones don't. */
export const exitApp = (): void => BackHandler.exitApp();
