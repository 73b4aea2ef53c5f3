import type { GoogleClientIds, ProviderAnswer } from './providerSignIn';

/** In a browser only the test build has Google's sign-in, as a stand-in. */
export const isGoogleSignInAvailable = async (_clientIds: GoogleClientIds): Promise<boolean> =>
  process.env.EXPO_PUBLIC_USE_BETA === '1';

export async function signInWithGoogle(_clientIds: GoogleClientIds): Promise<ProviderAnswer> {
  if (process.env.EXPO_PUBLIC_USE_BETA === '1') {
    const { openProviderWindow } = await import('./providerWindow.web');
    return openProviderWindow('google');
  }
  return { kind: 'refused' };
}
