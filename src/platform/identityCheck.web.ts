import type { FaceCheckRequest, IdentityCheckRequest } from './identityCheck';

export type { FaceCheckRequest, IdentityCheckRequest };

const ONLY_ON_PHONES = 'Please verify your identity in the app on your phone';

/** The vendor's kit is for phones. In the test build a page stands in for it, and the sandbox exchange for the vendor. */
export async function checkIdentity(request: IdentityCheckRequest): Promise<void> {
  if (process.env.EXPO_PUBLIC_USE_BETA !== '1') throw new Error(ONLY_ON_PHONES);
  const { openIdentityWindow } = await import('./identityWindow.web');
  await openIdentityWindow(request);
}

export async function checkFace(request: FaceCheckRequest): Promise<boolean> {
  if (process.env.EXPO_PUBLIC_USE_BETA !== '1') throw new Error(ONLY_ON_PHONES);
  const { openFaceWindow } = await import('./identityWindow.web');
  return openFaceWindow(request);
}
