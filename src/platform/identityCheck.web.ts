import type { IdentityCheckRequest } from './identityCheck';

export type { IdentityCheckRequest };

/** The vendor's kit is for phones. In the test build a page stands in for it, and the sandbox exchange for the vendor. */
export async function checkIdentity(request: IdentityCheckRequest): Promise<void> {
  if (process.env.EXPO_PUBLIC_USE_BETA !== '1') throw new Error('Please verify your identity in the app on your phone');
  const { openIdentityWindow } = await import('./identityWindow.web');
  await openIdentityWindow(request);
}
