/*
 * Signs in through Apple's kit on iOS and turns the outcome into an identity, a refusal or a
 * cancellation.
 */
import { Platform } from 'react-native';
import type { ProviderAnswer } from './providerSignIn';

export const isAppleSignInAvailable = (): boolean => Platform.OS === 'ios';

/** Opens Apple's sign-in window. Its kit is loaded with the first press. */
export async function signInWithApple(): Promise<ProviderAnswer> {
  const Apple = await import('expo-apple-authentication');
  const { EMAIL, FULL_NAME } = Apple.AppleAuthenticationScope;
  try {
    const { user, identityToken, email } = await Apple.signInAsync({ requestedScopes: [EMAIL, FULL_NAME] });
    // A token alone doesn't count: the user's credential has to be in the authorized state as
    // well.
    const state = await Apple.getCredentialStateAsync(user);
    const isAuthorized = state === Apple.AppleAuthenticationCredentialState.AUTHORIZED;
    if (!identityToken || !isAuthorized) return { kind: 'refused' };
    // Apple tells the email only at the first sign-in, so later answers carry an empty text.
    return { kind: 'identity', idToken: identityToken, email: email ?? '' };
  } catch (error) {
    // Other errors go on to the caller.
    if (error instanceof Error && 'code' in error && error.code === 'ERR_REQUEST_CANCELED')
      return { kind: 'cancelled' };
    throw error;
  }
}
