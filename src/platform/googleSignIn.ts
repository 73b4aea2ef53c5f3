import type { GoogleClientIds, ProviderAnswer } from './providerSignIn';

export const isGoogleSignInAvailable = (): boolean => true;

/** Opens Google's sign-in window. Its kit is loaded with the first press. */
export async function signInWithGoogle({ web, ios }: GoogleClientIds): Promise<ProviderAnswer> {
  const { GoogleSignin } = await import('@react-native-google-signin/google-signin');
  GoogleSignin.configure({ webClientId: web, iosClientId: ios || undefined });
  await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: false });
  const answer = await GoogleSignin.signIn();
  if (answer.type === 'cancelled') return { kind: 'cancelled' };
  const { idToken, user } = answer.data;
  if (idToken) await GoogleSignin.clearCachedAccessToken(idToken).catch(() => {});
  // Without this Google would take the same account the next time, and not ask which one to use.
  await GoogleSignin.revokeAccess().catch(() => {});
  return idToken ? { kind: 'identity', idToken, email: user.email } : { kind: 'refused' };
}
