import type { ProviderAnswer } from './providerSignIn';

/** In a browser only the test build has Apple's sign-in, as a stand-in. */
export const isAppleSignInAvailable = (): boolean => process.env.EXPO_PUBLIC_USE_BETA === '1';

export async function signInWithApple(): Promise<ProviderAnswer> {
  if (process.env.EXPO_PUBLIC_USE_BETA === '1') {
    const { openProviderWindow } = await import('./providerWindow.web');
    return openProviderWindow('apple');
  }
  return { kind: 'refused' };
}
