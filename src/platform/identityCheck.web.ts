import type { FaceCheckRequest, IdentityCheckRequest } from './identityCheck';

export type { FaceCheckRequest, IdentityCheckRequest };

const ONLY_ON_PHONES = 'Please verify your identity in the app on your phone';

/** The vendor's kit is for phones. In the test build a page stands in for it, and the sandbox exchange for the vendor. */
const loadWindow = async () => {
  if (process.env.EXPO_PUBLIC_USE_BETA === '1') return import('./identityWindow.web');
  throw new Error(ONLY_ON_PHONES);
};

export const checkIdentity = async (request: IdentityCheckRequest): Promise<void> =>
  (await loadWindow()).openIdentityWindow(request);

export const canCheckFace: boolean = process.env.EXPO_PUBLIC_USE_BETA === '1';

export const checkFace = async (request: FaceCheckRequest): Promise<boolean> =>
  (await loadWindow()).openFaceWindow(request);
