import { tool } from './processes.mjs';

export const EXPO = tool('expo');

/** Keeps the bundler off the network. */
export const EXPO_ENV = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };

export const TEST_BUILD = { ...EXPO_ENV, EXPO_PUBLIC_USE_BETA: '1' };

/** Port of the sandbox exchange, unless a command names another. */
export const SANDBOX_PORT = '4010';
