import Constants from 'expo-constants';

/** Name of the machine that serves the app's scripts. In development the sandbox exchange runs on the same machine. */
export const developmentHost = (): string => Constants.expoConfig?.hostUri?.split(':')[0] ?? 'localhost';
