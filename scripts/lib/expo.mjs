import { tool } from './processes.mjs';

export const EXPO = tool('expo');

/** The bundler stays at home. */
export const EXPO_ENV = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };

export const TEST_BUILD = { ...EXPO_ENV, EXPO_PUBLIC_USE_BETA: '1' };

/** Where the sandbox exchange listens, unless it is told otherwise. */
export const SANDBOX_PORT = '4010';
