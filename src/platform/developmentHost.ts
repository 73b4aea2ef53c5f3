import Constants from 'expo-constants';

/** The machine that serves the app's scripts: in development the sandbox exchange runs there too. */
export const developmentHost = (): string => Constants.expoConfig?.hostUri?.split(':')[0] ?? 'localhost';
