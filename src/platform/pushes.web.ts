import type { PushKit, PushOptions } from './pushes';
import { takesTestMessages } from './testMessages.web';

export type { PushKit, PushMessage } from './pushes';

/** Browsers get no messages, except from the test build's exchange. */
export async function startPushes({ testOrigin }: PushOptions): Promise<PushKit | undefined> {
  // The condition is literal, so that the production build leaves the window out.
  if (process.env.EXPO_PUBLIC_USE_BETA === '1') {
    if (takesTestMessages()) return (await import('./testPushes.web')).startTestPushes(testOrigin);
  }
  return undefined;
}
